/*
 * Types the pages that deal with dapps. Those that answer a request share one shape, a single
 * `query` text that the page has to parse before it can use it. The connection list and the
 * default wallet settings take nothing, and the page for one site's connection takes its origin
 * directly.
 */
import type { DappPageParams } from '../DappPageParams'

export enum EDAppConnectionModal {
  ConnectionModal = 'ConnectionModal',
  ConnectionList = 'ConnectionList',
  WalletConnectSessionProposalModal = 'WalletConnectSessionProposalModal',
  SignMessageModal = 'SignMessageModal',
  AddCustomNetworkModal = 'AddCustomNetworkModal',
  /**
   * The same text as in `EModalAssetListRoutes`, but with other parameters: there wallet and
   * account ids, here a query.
   */
  AddCustomTokenModal = 'AddCustomTokenModal',
  CurrentConnectionModal = 'CurrentConnectionModal',
  DefaultWalletSettingsModal = 'DefaultWalletSettingsModal',
  MakeInvoice = 'MakeInvoice',
  VerifyMessage = 'VerifyMessage',
  NostrSignEventModal = 'NostrSignEventModal',
}

export type DAppConnectionParamList = {
  [EDAppConnectionModal.ConnectionModal]: DappPageParams
  [EDAppConnectionModal.ConnectionList]: undefined
  [EDAppConnectionModal.WalletConnectSessionProposalModal]: DappPageParams
  [EDAppConnectionModal.SignMessageModal]: DappPageParams
  [EDAppConnectionModal.AddCustomNetworkModal]: DappPageParams
  [EDAppConnectionModal.AddCustomTokenModal]: DappPageParams
  /** What one site is connected to. */
  [EDAppConnectionModal.CurrentConnectionModal]: { origin: string; faviconUrl?: string }
  [EDAppConnectionModal.DefaultWalletSettingsModal]: undefined
  [EDAppConnectionModal.MakeInvoice]: DappPageParams
  [EDAppConnectionModal.VerifyMessage]: DappPageParams
  [EDAppConnectionModal.NostrSignEventModal]: DappPageParams
}
