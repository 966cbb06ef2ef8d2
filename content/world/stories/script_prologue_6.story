story script_prologue_6 chapter="序章" titleText="四つ辻のだれかさん"
  place bg2d_007        # 四つ辻、午後
  enter なお left
  enter いと right
  music story_funny
  start
  say なお 150 point "まもなく、四つ辻です。四つの学校の帰り道が、ここで一つになります。"
  say いと 110 point "あ、ニックネームの校章！　光ってる！"
  enter たまき centre   # 店「みちくさ」の前
  say たまき 140 wave "いらっしゃい。……おや、初日から「辻くらべ」かい。気が早いねえ。"
  say なお 150 nod "校章が光ったら、勝負の合図です。この町の、少し変わった寄り道です。"
  say たまき 110 stand "光の道具が出るんだよ。形は、七つのころに最強だと思ってたもの。"
  say たまき 140 point "あたしは、ばあちゃんの台所。包丁が五本だけど、豆腐も切れないよ。"
  say なお 130 stand "私は、おもちゃの兵隊の銃剣です。……笑っても、かまいません。"
  say いと 140 think "わたしは剣と、さやと、鉄砲。どれが最強か、決められなくて。"
  say いと 110 nod "当たると、体に花丸がつくの。痛くないよ。ちょっと、くすぐったいだけ。"
  say なお 150 stand "花丸だらけになったら負けです。負けた人は、帰り道を選べます。"
  say たまき 140 nod "勝った人は、おにぎりをおごる。だから毎回、うちの店が勝つのさ。"
  effect surprise いと
  say いと 130 think "……あっ、体操着！　忘れてきた！　先に始めないでね！"
  leave いと
  say なお 150 stand "行ってしまいました。お忘れものには、ご注意ください。"
  music story_tense
  say たまき 150 point "ちょいと、会長。石のところ。だれか立ってるよ。"
  enter だれかさん right
  still paper_mask small
  say なお 150 think "お面の方、ですね。……お昼の、花丸の方でしょうか。"
  say たまき 110 stand "名前も学校も、だれも知らない。だから「だれかさん」。"
  still off
  say だれかさん 150 raise_finger "…………。"
  say なお 150 think "指が三本。……いえ、四本に増えました。"
  say たまき 150 think "四人でおいで、ってことかねえ。"
  say なお 110 nod "ニックネームさん、校章に手を。始める言葉は、「お願いします」です。"
  say だれかさん 150 nod "…………。"
  flash
  shake
  say たまき 140 cheer "そこだ！　……おお、だれかさん、背中まで花丸だらけじゃないか！"
  say なお 110 nod "勝負あり。終わる言葉は、「ありがとうございました」。"
  say なお 150 point "なお、ニックネームさんの鼻にも、一つついています。"
  say だれかさん 150 wave "…………。"
  say たまき 110 stand "バッジを三つ、くれるってさ。お昼のと合わせて、ほら、四人そろったよ。"
  leave だれかさん
  say なお 150 stand "お帰りになりました。あいさつの、ていねいな方でしたね。"
  enter いと right
  music story_funny
  say いと 130 wave "お待たせ！　……え、だれかさん、来たの？　うそ、見たかったー！"
  say たまき 150 point "で、あんた、体操着は？"
  effect sweat いと
  say いと 130 stand "え？　……あ。忘れてきた。"
  say なお 150 think "いとさん。背中に、花ま……。いえ。右よし、左よし。"
  end
