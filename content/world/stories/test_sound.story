story test_sound chapter="試験の章" titleText="音"
  place bg2d_022
  music story_calm
  start
  say いと 110 stand "曲が止まって、また鳴る。"
  step
    + NodeBGMOperate operate=PAUSE
    + NodeWait waittime=1
    + NodeBGMOperate operate=RESUME
  say いと 110 stand "くり返す音。"
  step
    + NodeSoundEffect clipName=se_0020 isLoop=true tag=machine
  music off
  say いと 110 stand "それを止めて、雨だけ。"
  step
    + NodeSEOperate tagName=machine
  place bg2d_003
  step
    + NodeSpeak content="（たまきの声がする）" textshowSpeed=0.05
  step
    + NodeStopBGM
    + NodeSoundEffect setType=VOICE clipName="Sound/Voice/system/004/s004_006_0010"
  end
