story test_camera chapter="試験の章" titleText="カメラ"
  place bg2d_005
  enter いと centre
  start
  say いと 110 stand "見回す。"
  step
    + NodePlayerCamera cameraTrigger="見回す" waitStop=true
  say いと 130 stand "ゆれる。"
  step
    + NodeShake shaketime=1 isBGShake=true isCharaShake=true selectShakenum=2
  say いと 110 stand "背景に寄る。"
  step
    + NodeCamera type=Fixed fixedTime=1 isBgZoom=true bgZoom=0.8 isChangeAngle=false
  say いと 110 stand "横へ飛んで、もどる。"
  step
    + NodeAnglarCamera type=Auto postPos=0.4,1.35,10
  say いと 110 stand "見上げる。"
  step
    + NodeCamera isLookUpAngle=true
    + NodeBackGroundCamera bgCamerafieldofview=70 movetime=1
  leave いと
  say いと 110 stand "見下ろす。"
  step
    + NodeCamera isLookDownAngle=true
  say いと 110 stand "もとどおり。"
  step
    + NodeCamera isChangeAngle=false
  enter いと left
  enter すず right
  closer
  say いと 110 nod "みんなに、寄る。"
  closer すず
  say すず 130 stand "ひとりに、寄る。"
  wider
  blur
  say いと 110 stand "引いて、うしろがぼける。"
  shake
  blur off
  say すず 130 startle "ゆれる。"
  place bg2d_024 wipe
  memory
  enter がく centre
  closer がく
  say がく 150 stand "ぬぐうと、思い出。"
  memory off
  wider
  still paper_mask small
  say がく 150 stand "小さな絵に、場所をあける。"
  still off
  act いと 130 look_up
  sound bell
  sound bell
  sound bell
  sound bell
  wait 1
  end
