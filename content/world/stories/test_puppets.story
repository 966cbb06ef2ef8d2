story test_puppets chapter="試験の章" titleText="人形"
  place bg2d_001
  enter がく left
  enter いと centre
  enter すず right
  start
  say いと 110 wave "腕と頭は、体とべつに動く。"
  step
    + NodePuppetMotion targetpuppetIDs=[1 3] motionNameArm=motion_pos_00300 motionNameHead=motion_head_00014 faceanimid=140
  say いと 150 stand "もどして、武器を構える。"
  step
    + NodePuppetMotion targetpuppetIDs=[1 3] motionNameArm=blendOff motionNameHead=blendOff isHeadTargetCamera=true
    + NodePuppetMotion targetpuppetIDs=[1] motionName=motion_pos_20060 faceanimid=120
  say すず 140 stand "近づいて、ふるえる。"
  step
    + NodePuppetMove targetpuppetID=3 Mtype=lerpAnim fadeTime=1 toPos=-0.75,0,0.4 isKeepAngle=false rotate=0,30,0 waitStop=true
    + NodePuppetShake targetpuppetID=3 shakeTime=0.6
    + NodePuppetEquipment puppetID=3
    + NodePuppetEyeLine targetpuppetID=3
  step id=together
    + NodeSpeak displayname="みんな" content="いっせいに、話す。" textshowSpeed=0.05 puppetmultiaction=@together
    + NodeMultipleAction targetpuppetIDs=[1 2] faicalIDs=[110 140] motionIDs=[motion_pos_00010 motion_pos_00190] lipcync=[true true]
  leave いと
  enter だれかさん centre
  say がく 150 nod "みんな、帰る。"
  step
    + NodePuppetDeleter Dtype=All
    + NodeModelMotion
  end
