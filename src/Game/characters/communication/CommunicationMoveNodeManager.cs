/// <summary>The walks that visitors take through home, as its scene lays them out.</summary>
public sealed class CommunicationMoveNodeManager : Component
{
    public List<TNodeList> _m_nodeList = [];

    /// <summary>A walk that is not there is made, of one node: whoever takes it is never seen.</summary>
    public TNodeList GetNodeList(int nodeID)
    {
        if (_m_nodeList.Find(walk => walk._m_id == nodeID) is { } known) return known;
        _m_nodeList.Add(new TNodeList { _m_id = nodeID, _m_list = [new TNode()] });
        return _m_nodeList[^1];
    }

    /// <summary>One walk.</summary>
    public sealed class TNodeList
    {
        public int _m_id;
        public List<TNode> _m_list = [];
    }

    /// <summary>Where somebody stands, which way they face and how large they are. Rates are held between 0 and 1.</summary>
    public sealed class TNode
    {
        public Vector3 _m_position;
        public Vector3 _m_rotate;
        public Vector3 _m_scale = Vector3.One;

        public TNode()
        {
        }

        public TNode(Vector3 position, Vector3 rotate, float scale) => (_m_position, _m_rotate, _m_scale) = (position, rotate, new(scale));

        public void SetTransformToNode(GameObject figure) =>
            (_m_position, _m_rotate, _m_scale) = (figure.LocalPosition, figure.LocalAngles, figure.LocalScale);

        public void SetNodeToTransform(GameObject? figure)
        {
            if (figure != null) (figure.LocalPosition, figure.LocalAngles, figure.LocalScale) = (_m_position, _m_rotate, _m_scale);
        }

        public Vector3 PositionRate(TNode other, float rate) => Between(_m_position, other._m_position, rate);

        /// <summary>Degree by degree, also where that is the longer way round.</summary>
        public Vector3 RotateRate(TNode other, float rate) => Between(_m_rotate, other._m_rotate, rate);

        public Vector3 ScaleRate(TNode other, float rate) => Between(_m_scale, other._m_scale, rate);

        public TNode CreateNodeRate(TNode other, float rate) =>
            new() { _m_position = PositionRate(other, rate), _m_rotate = RotateRate(other, rate), _m_scale = ScaleRate(other, rate) };

        /// <returns>The share of the way to the other node that this length covers.</returns>
        public float AddPosition(TNode other, out Vector3 position, float length)
        {
            var distance = Vector3.Distance(_m_position, other._m_position);
            var rate = distance > 0 ? Math.Clamp(length / distance, 0, 1) : 1;
            position = PositionRate(other, rate);
            return rate;
        }

        private static Vector3 Between(Vector3 from, Vector3 to, float rate) => Vector3.Lerp(from, to, Math.Clamp(rate, 0, 1));
    }
}
