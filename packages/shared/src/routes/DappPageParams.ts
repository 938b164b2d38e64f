/** A page that answers a dapp's request. `query` is JSON text: `$sourceInfo` and what the request asks. */
export type DappPageParams = { query: string }
