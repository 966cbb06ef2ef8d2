story script_prologue_6 chapter="序章" titleText="四つ辻のだれかさん"
  place bg2d_007        # 四つ辻、午後
  enter なお left
  enter いと right
  music story_funny
  start
  say なお 150 point "まもなく、四つ辻です。四つの学校の帰り道が、ここで一つになります。"
  effect surprise いと
  say いと 130 startle "……あっ、体操着！　忘れてきた！　先に始めないでね！"
  leave いと
  say なお 150 think "何を、始めるのでしょう。……本日、体育はございません。"
  enter たまき centre   # 店「みちくさ」の前
  say たまき 140 wave "いらっしゃい！　……おや、あんた。校章が光ってるよ。"
  music story_tense
  say たまき 150 point_left "ちょいと、会長。石のところ。だれか立ってる。"
  enter だれかさん right
  still paper_mask small
  say なお 150 think "お面の方、ですね。……お昼の、花丸の方でしょうか。"
  say たまき 110 stand "名前も学校も、だれも知らない。だから「だれかさん」。"
  still off
  say だれかさん 150 raise_three_fingers "…………。"
  act だれかさん 150 raise_fourth_finger
  say なお 150 think "指が三本。……いえ、四本に増えました。"
  say たまき 140 nod "勝負しよう、ってさ。"
  step
    + NodeSelection question="校章が、ちかちか光っている。"
      - jumpTargets jumpTitle="お願いします" jumpNode=@Please
      - jumpTargets jumpTitle="どうやって始めるの？" jumpNode=@How
  step Please
    + NodeChunk
    say なお 110 nod "たいへんよいごあいさつです。では、まもなく始ま……。"
    jump @Contest
  step How
    + NodeChunk
    say なお 150 raise_finger "「お願いします」と言うと、始まります。"
    effect sweat なお
    say なお 130 stand "……始まってしまいました。"
    jump @Contest
  step Contest
    + NodeChunk
    flash
    say たまき 140 draw "そら、ばあちゃんの台所だ！　包丁五本！　豆腐も切れないよ！"
    say なお 150 stand "七つのころ、最強だと思っていたものが、道具になります。"
    say なお 130 draw "私は、おもちゃの兵隊の銃剣です。……笑っても、かまいません。"
    say だれかさん 150 startle "…………。"
    say なお 150 stand "今、剣と、さやと、鉄砲が……。いえ。急いで、しまわれました。"
    shake
    say たまき 140 startle "うわっと！　あんた、鼻に花丸ついたよ！　くすぐったいだろ。"
    flash
    shake
    say たまき 140 cheer "お返しだ！　……おお、背中が花丸だらけじゃないか！"
    say なお 110 nod "勝負あり。「ありがとうございました」。"
    say だれかさん 150 bow "…………。"
    music story_funny
    say たまき 110 offer "さて、勝った人。おにぎり五個、お会計だよ。"
    say たまき 140 nod "勝ったほうが、おごる決まりでね。だから毎回、うちの店が勝つのさ。"
    say だれかさん 150 offer "…………。"
    say たまき 110 stand "おや、バッジを三つ、くれるってさ。お昼のと合わせて、四人のチームだ。"
    say なお 150 stand "負けたほうは、帰り道を選べます。……どちらへ、お帰りですか。"
    leave だれかさん
    say なお 150 think "……走って、お帰りになりました。"
    enter いと right
    say いと 130 wave "お、お待たせ、しました！　……え、だれかさん、来たんですか？　見たかったー！"
    say たまき 150 point "で、あんた、体操着は？"
    effect sweat いと
    say いと 130 stand "え？　……あ。忘れてきました。"
    say なお 150 think "いとさん。背中に、花ま……。いえ。右よし、左よし。"
    end
