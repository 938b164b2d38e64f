/** How a dapp's request page tells its close handler that the user approved; any other closing rejects the request. */
export enum EDAppModalPageStatus {
  Confirmed = 'Confirmed',
}
