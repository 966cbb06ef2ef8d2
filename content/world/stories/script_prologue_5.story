story script_prologue_5 chapter="序章" titleText="相席、いいですか"
  place bg2d_040        # 園枝・二年二組、朝
  enter 雨森先生 centre
  enter いと right
  music story_funny
  start
  say いと 140 cheer "せーの！　……おはようございます！"
  say 雨森先生 150 stand "はい、席について。先生もつくから。……ふう。"
  say 雨森先生 110 point "今日から来た、主人公さんです。先生は担任の雨森《あめのもり》。国語と、忘れ物の担当。"
  say 雨森先生 150 nod "自己紹介は、しなくていいよ。緊張するでしょう。"
  say 雨森先生 110 stand "そのかわり、今日のお昼は、だれかと食べること。"
  say いと 150 think "先生、それって宿題ですか？"
  say 雨森先生 150 think "んー。おいしい宿題、ってことにしておこうか。"
  say 雨森先生 150 point "席は、窓ぎわのいちばんうしろ。……は、先生が日なたぼっこするところ。"
  say 雨森先生 110 nod "主人公さんは、まん中ね。みんなの声が、いちばんよく聞こえるから。"
  leave 雨森先生
  leave いと
  place bg2d_010        # 園枝・食堂、昼
  enter いと left
  enter たまき right
  say いと 140 cheer "お昼だ！　走らないで、ものすごく急いで歩くよ！"
  say たまき 140 wave "はいよ、押さない押さない！　……おや、見ない顔だね。"
  say たまき 110 stand "購買部の飯島《いいじま》たまき。あたしは人を、おにぎりの具で覚えるんだ。"
  say たまき 110 point "いとはツナマヨ。会長は梅。雨森先生は、ツケ。"
  effect sweat いと
  say いと 150 stand "ツケは、具じゃないです。"
  say たまき 150 think "あんたは……まだわからないね。今日のところは、鮭にしときな。"
  music story_calm
  say いと 130 think "わ、もう満席。会長が時刻表を読んでると、だれも向かいに座れないんだよね。"
  say たまき 110 nod "ひと言でいいんだよ。この町じゃ、みんなそうやって座るんだから。"
  leave いと
  leave たまき
  enter なお centre
  step
    + NodeSelection question="会長の向かいに、席がある。"
      - jumpTargets jumpTitle="相席、いいですか" jumpNode=@Ask
      - jumpTargets jumpTitle="だまって、おにぎりを見せる" jumpNode=@Show
  step Ask
    + NodeChunk
    say なお 130 stand "……はい。あ、はい。どうぞ。"
    say なお 110 nod "失礼しました。この席は二年間、ずっと通過駅だったもので。"
    jump @Table
  step Show
    + NodeChunk
    say なお 150 think "鮭ですね。……はい。たしかに、鮭です。"
    say なお 110 nod "……もしや、ご乗車でしょうか。どうぞ、おかけください。"
    jump @Table
  step Table
    + NodeChunk
    enter いと left
    enter たまき right
    music story_funny
    say いと 140 cheer "座れた！　じゃあ、わたしも相席です！"
    say たまき 140 stand "あたしも休憩。ほら、つめたつめた。"
    closer なお
    say なお 110 stand "……満席です。この机が満席になるのを、初めて見ました。"
    wider
    say たまき 110 offer "はいよ、一人一個。で、これが五個目。"
    say いと 110 nod "この町はね、なんでも一つ多く出すの。だれか来たときのぶん。"
    say たまき 110 think "ま、たいていは、あたしのおやつさ。……あれ？"
    effect surprise いと
    music story_mischief
    say いと 130 point "ない。五個目、なくなってる。"
    still flower_plate small
    say なお 150 point "お皿に、花丸が描いてあります。それから、お忘れものが一点。"
    say いと 110 point "あ、カプセル！　忘れものじゃないよ。「ニックネームへ」だって。"
    still off
    say たまき 140 nod "お代のつもりかい。……そうか。今年も、出たんだね。"
    say たまき 110 stand "どれ、貸しな。バッジには、だれかの放課後が入ってるんだ。さて、だれのかねえ。"
    end
