story limited_3_plate chapter="番外の章" titleText="十枚入りの、一枚"
  place bg2d_060
  enter いと left
  enter だれかさん right
  music story_evening
  start
  say だれかさん 150 bow "…………。"
  say いと 140 nod "ありがとうございました！　ニックネーム、おでこに花丸。"
  say だれかさん 150 offer "…………。"
  still paper_mask small
  say いと 110 think "あ、待って。ひも、直すね。……ニックネームの耳は、このへん。"
  say いと 110 raise_finger "三つ言うね。走るとずれる。雨に弱い。くしゃみでばれる。"
  still off
  say だれかさん 150 point "…………。"
  still paper_mask small
  effect surprise いと
  say いと 130 stand "え、手？　……あ。わたし、まだ持ってた。"
  still off
  music off
  closer いと
  wait 2.4
  music story_touching
  say いと 110 offer "四つめ。……ニックネーム、返さなくて、いいよ。"
  wider
  say だれかさん 150 wave "…………。"
  leave だれかさん
  enter とき right
  say とき 150 think "今、だれか……いた？"
  say いと 140 shake_head "ううん。かかし。"
  say とき 110 nod "おじぎのきれいな……かかしだね。"
  end
