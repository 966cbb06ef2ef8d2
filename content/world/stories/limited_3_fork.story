story limited_3_fork chapter="番外の章" titleText="帰り道、どっち"
  place bg2d_024
  enter いと left
  enter とき right
  music story_evening
  start
  say いと 130 think "とき、授業は？　五時組、もう始まってるよね。"
  say とき 150 nod "一時間目は「帰り道」に……なった。先生が、さっき書いた。"
  say とき 130 stand "三月から、「ソ」の綱が……あくんだ。"
  wait 1.5
  say いと 110 raise_finger "三つ言うね。やる。やります。ぜったい、やる。"
  say いと 130 think "……あ、四つめ。あれ、重い？"
  effect heart とき
  say とき 140 nod "朝ごはんを……二回。"
  say いと 110 point "じゃ、帰ろ。道は三つあるよ。海の道と、田んぼの道と……あれ、二つだ。"
  say とき 110 stand "きのう負けたから、選ぶ番。でも……ゆずる。"
  step
    + NodeSelection question="四つ辻で、道が分かれている。"
      - jumpTargets jumpTitle="海の道" jumpNode=@Sea
      - jumpTargets jumpTitle="田んぼの道" jumpNode=@Paddies
  step Sea
    + NodeChunk
    say とき 130 stand "鐘の音は、海に出たら……帰ってこないね。"
    say いと 110 nod "来るよ。明日の五時に。"
    wait 1.5
    say とき 140 think "……わたしが、鳴らすんだった。"
    step
      + NodeEnd NextScenarioID="8"
  step Paddies
    + NodeChunk
    say いと 110 nod "田んぼね。加茂さんたちに会ったら、道をゆずること。"
    say とき 150 think "加茂さん。……どんな人？"
    say いと 140 raise_finger "四人いて、四人とも、歩くとおしりがゆれる。"
    step
      + NodeEnd NextScenarioID="11"
