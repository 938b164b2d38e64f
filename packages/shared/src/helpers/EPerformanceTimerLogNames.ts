/** Operations that are slow enough to be timed step by step. */
export enum EPerformanceTimerLogNames {
  allNetwork__TokenListView = 'allNetwork__TokenListView',
  allNetwork__getAccountLocalTokens = 'allNetwork__getAccountLocalTokens',
  serviceAccount__getNetworkAccountsInSameIndexedAccountId = 'serviceAccount__getNetworkAccountsInSameIndexedAccountId',
  serviceAccount__getNetworkAccountsInSameIndexedAccountId_EachAccount = 'serviceAccount__getNetworkAccountsInSameIndexedAccountId_EachAccount',
  serviceNetwork__getAllNetworksWithCache = 'serviceNetwork__getAllNetworksWithCache',
}
