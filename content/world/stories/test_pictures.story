story test_pictures chapter="試験の章" titleText="背景と幕"
  place bg2d_003
  enter ようた left
  enter うめ centre
  enter とき right
  start
  effect heart うめ
  effect surprise ようた
  effect sweat とき
  say うめ 110 stand "背景がぼける。"
  step
    + NodeBackGroundBlur bgBlur=true time=1
  say うめ 110 stand "ぬぐうと、夜。"
  step
    + NodeTransition transTime=1 ruleTexture=$rule_left_to_right
    + NodeBackGround imageID=bg2d_016
    + NodeBackGroundBlur
  say とき 150 think "思い出の色。"
  step
    + NodeSandFade fadeColor=#6E5A2E tovalue=0.9 fadetime=0.5
  say とき 150 stand "丸く閉じて、開く。"
  step
    + NodeSandFade fadeColor=#6E5A2E fadetime=0.2
    + NodeFade fadetype=Fade_Custom_ fadeColor=#283457 tovalue=1 fadetime=0.6 ruleTexture=$rule_circle waitStop=true
    + NodeFade fadetype=Fade_Custom_ fadeColor=#283457 fromvalue=1 fadetime=0.6 ruleTexture=$rule_circle
  still paper_mask small
  say ようた 140 cheer "小さな絵だ！"
  step
    + NodeEffect effectType=Cutin isSetting=true fixedTime=0.5
  still off
  flash
  wait 1
  end
