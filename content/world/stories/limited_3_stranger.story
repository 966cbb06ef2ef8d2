story limited_3_stranger chapter="番外の章" titleText="あぜ道のだれかさん"
  place bg2d_018
  enter いと left
  enter だれかさん right
  music story_mischief
  start
  effect surprise いと
  say いと 130 point "あ、かかし。……じゃないね。今、おじぎしたもん。"
  say だれかさん 150 nod "…………。"
  say いと 150 think "指に、チョークの粉がついてる。しりとり、まざりたいのかな。"
  say だれかさん 150 point "…………。"
  say いと 110 nod "言えないなら、辻くらべだね。お願いします！"
  end
