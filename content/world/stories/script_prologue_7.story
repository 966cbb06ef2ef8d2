story script_prologue_7 chapter="序章" titleText="五拍目"
  place bg2d_024        # 四つ辻、夕方
  enter いと centre
  enter なお left
  enter たまき right
  music story_evening
  start
  say いと 110 stand "もうすぐ五時だ。わたし、ここの五時が、町でいちばん好き。"
  music off
  say なお 150 nod "まもなく、鐘が鳴ります。四つの学校から、一つずつ。"
  still crossing_at_five
  sound bell
  say いと 110 point "園枝《そのえ》の、「ソ」。"
  sound bell
  say なお 150 point "竜ヶ浜《りゅうがはま》の、「リュ」。"
  sound bell
  say たまき 110 point "芽吹野《めぶきの》の、「メ」。"
  sound bell
  say いと 110 point "朝月《あさづき》の、「ア」。"
  wait 2.4
  music title
  say いと 110 stand "……ね。今、みんな止まったでしょ。"
  still off
  say たまき 140 nod "豆腐屋も止まる。犬も止まる。あたしのしゃもじも、止まる。"
  say なお 150 stand "鐘は四つですが、拍は五つあります。五拍目だけ、何も鳴りません。"
  say いと 110 nod "昔、四人の友だちが、ここで別れる前に、名前の頭の音を呼びあったんだって。"
  say いと 110 point "ソ、リュ、メ、ア。全員いるね。じゃあ、帰ろう、って。"
  say たまき 110 stand "だから今でも、別れるときは「ソリュメア」。また明日、って意味さ。"
  say いと 150 think "でも、四人なら、四つで足りるよね。"
  say いと 150 stand "五拍目がだれの番なのかは、だれも知らないの。"
  say なお 150 think "返事を待っている。……そんなふうにも、聞こえますね。"
  say いと 110 stand "わたしも去年、初日にここで聞いてさ。そしたら急に、おなかがすいたの。"
  say たまき 140 point "うちの店まで聞こえたよ。去年の五つめは、あんたの腹だった。"
  effect heart いと
  say いと 140 point "最初の一人から、もう返事が来たよ。会うの、楽しみだって！"
  say いと 110 stand "あ、会う前に、大事なことを三つ……。"
  say いと 110 nod "ううん、一つだけ。「相席、いいですか」。それで、だいじょうぶ。"
  say たまき 110 offer "はいよ、これも持ってきな。五個目。だれかのぶんだ。"
  say なお 110 nod "では、本日はこれにて。ソリュメア。足もとに、ご注意ください。"
  say いと 140 wave "ソリュメア！　……って、あれ？"
  leave なお
  enter だれかさん left
  act だれかさん 150 wave
  say たまき 150 stand "おや、だれかさんだ。いつのまに来たんだい。" いと=130
  music off
  say だれかさん 150 wave "…………。"
  say いと 130 stand "え。……なんで？　だって、お面は、わたしのかばんに……。"
  say たまき 150 think "かばん？　体操着も忘れたのに、何が入ってるんだい。" いと=130
  effect sweat いと
  say いと 130 stand "な、なんにもです！　……あれ。ちゃんと、ある。"
  act だれかさん 150 wave
  wait 1.5
  closer いと
  say いと 130 stand "……ねえ。あれ、だれ？"
  end
