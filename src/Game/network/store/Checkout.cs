using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using VeskNetwork.Manager;

namespace VeskNetwork.Store;

/// <summary>
/// The steps of a purchase: the server opens a payment, the store charges, the server credits, the store confirms.
/// The shop shows what comes of them.
/// </summary>
public sealed class Checkout(InAppPurchase purchases)
{
    /// <summary>The server keeps one open payment a player, so charges are handed in one after the other.</summary>
    private readonly List<Charge> waiting = [];

    /// <summary>Some charge is still to be handed in.</summary>
    public bool IsBusy => waiting.Count > 0;

    /// <summary>Before each try to open a payment.</summary>
    public Action? OnPreparing { get; init; }

    /// <summary>Before each try to hand a charge in.</summary>
    public Action? OnSubmitting { get; init; }

    public required Action<StoreProduct, ResponsePaymentSubmit> OnCredited { get; init; }

    /// <summary>The jewels came at an earlier try, whose answer was lost.</summary>
    public required Action<StoreProduct> OnAlreadyCredited { get; init; }

    /// <summary>A step found no server. The action tries that step again.</summary>
    public required Action<TransferState, Action> OnInterrupted { get; init; }

    /// <summary>A charge stays with the store, which hands it over again at its next start.</summary>
    public required Action<ApiException> OnFatalError { get; init; }

    /// <summary>Leads to the store's question, and from there to the purchase's confirm or cancel callback.</summary>
    public void Buy(string productId) => Prepare(productId, OnFatalError, payment =>
    {
        if (!purchases.Purchase(productId, payment)) throw new ApiException(0, null, "the store is not ready");
    });

    /// <summary>Has a charge credited, be it new or interrupted. It fits <see cref="InAppPurchase.PaymentFunc"/>.</summary>
    public void Finish(string signature, int dravikTransactionID, string receipt, StoreProduct product)
    {
        waiting.Add(new Charge(signature, dravikTransactionID, receipt, product));
        if (waiting.Count == 1) Begin(waiting[0]);
    }

    private void Begin(Charge charge)
    {
        if (charge.Payment == 0) SubmitAnew(charge);
        else Submit(charge, charge.Payment, mayRenew: true);
    }

    private void SubmitAnew(Charge charge) =>
        Prepare(charge.Product.Id, error => Fail(charge, error), payment => Submit(charge, payment, mayRenew: false));

    private void Prepare(string productId, Action<ApiException> onFatalError, Action<int> next)
    {
        var api = ApiFactory.getInstance().API_PaymentPrepare;
        api.Request.product_id = productId;
        OnPreparing?.Invoke();
        Send(api, reply => next(reply.dravik_trans_id), onFatalError, retry: () => Prepare(productId, onFatalError, next));
    }

    private void Submit(Charge charge, int payment, bool mayRenew)
    {
        var api = ApiFactory.getInstance().API_PaymentSubmit;
        (api.Request.dravik_tran_id, api.Request.payment_data, api.Request.payment_signature) = (payment, charge.Receipt, charge.Signature);
        api.AddGameError(Error.ReceiptUsed, () =>
        {
            Confirm(charge);
            OnAlreadyCredited(charge.Product);
        });
        if (mayRenew) api.AddGameError(Error.UnknownPayment, () => SubmitAnew(charge));
        OnSubmitting?.Invoke();
        Send(api, OnAccepted, error => Fail(charge, error), retry: () => Submit(charge, payment, mayRenew));

        void OnAccepted(ResponsePaymentSubmit reply)
        {
            Confirm(charge);
            OnCredited(charge.Product, reply);
        }
    }

    /// <param name="next">A step that fails counts as a fatal error of the call.</param>
    private void Send<TRequest, TResponse>(
        ApiBase<TRequest, TResponse> api, Action<TResponse> next, Action<ApiException> onFatalError, Action retry)
        where TRequest : RequestBase, new()
        where TResponse : ResponseBase
    {
        api.OnSuccess = next;
        ApiCaller.Instance.Ask(api).Then(call =>
        {
            if (call.Error is ApiException error) onFatalError(error);
            else if (call.Error is NoAnswerException trouble) OnInterrupted(trouble.State, retry);
        });
    }

    private void Confirm(Charge charge)
    {
        purchases.ConfirmPendingPurchase(charge.Product);
        GoOnAfter(charge);
    }

    private void Fail(Charge charge, ApiException error)
    {
        GoOnAfter(charge);
        OnFatalError(error);
    }

    private void GoOnAfter(Charge charge)
    {
        if (waiting.Remove(charge) && waiting is [var next, ..]) Begin(next);
    }

    private sealed record Charge(string Signature, int Payment, string Receipt, StoreProduct Product);
}
