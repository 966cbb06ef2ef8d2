story limited_3_stranger chapter="番外の章" titleText="あぜ道のだれかさん"
  place bg2d_060
  enter いと left
  enter だれかさん right
  music story_mischief
  start
  say いと 150 think "とき、まだ加茂さんに道をゆずってる。……あ、さっきの人！　……なんだ、かかしか。"
  effect surprise いと
  say だれかさん 150 bow "…………。"
  say いと 130 startle "かかしじゃない。指にチョークの粉。手のひらに……綱のあと。"
  effect sweat だれかさん
  say だれかさん 150 stand "…………。"
  say いと 110 nod "……見なかったことに、します。"
  say だれかさん 150 offer "…………。"
  say いと 130 stand "面が、もう一枚？　……ニックネームに？"
  still paper_mask small
  say いと 130 think "紙皿だ。裏に、「十枚入り」の値札。"
  music story_touching
  still off
  closer いと
  wait 1.5
  say いと 110 stand "……それね、ひもが耳に当たって、ちょっと痛いよ。すぐ、なれるけど。"
  wider
  say だれかさん 150 point "…………。"
  say いと 140 nod "校章だ。ただでは、もらえないみたい。……お願いします！"
  end
