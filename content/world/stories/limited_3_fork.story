story limited_3_fork chapter="番外の章" titleText="帰り道、どっち"
  place bg2d_024
  enter いと left
  enter とき right
  music story_evening
  start
  say いと 110 point "帰り道は、三つあるよ。海の道と、田んぼの道と……あれ、二つだ。"
  effect sweat いと
  say とき 150 think "足りなくなる日も……あるんだね。"
  say とき 110 nod "負けた人が、道を選ぶ決まり。でも今日は、ゆずって……あげる。"
  step
    + NodeSelection question="四つ辻で、道が分かれている。"
      - jumpTargets jumpTitle="海の道" jumpNode=@Sea
      - jumpTargets jumpTitle="田んぼの道" jumpNode=@Paddies
  step Sea
    + NodeChunk
    say いと 140 cheer "海ね！　風が強いから、プリントは、しまっておいて。"
    step
      + NodeEnd NextScenarioID="8"
  step Paddies
    + NodeChunk
    say いと 110 nod "田んぼね。加茂さんたちに会ったら、道をゆずること。"
    step
      + NodeEnd NextScenarioID="11"
