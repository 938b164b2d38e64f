import { SimpleDbEntityAccountSelector } from './SimpleDbEntityAccountSelector'
import { SimpleDbEntityAccountValue } from './SimpleDbEntityAccountValue'
import { SimpleDbEntityAddressBook } from './SimpleDbEntityAddressBook'
import { SimpleDbEntityAddressInfo } from './SimpleDbEntityAddressInfo'
import { SimpleDbEntityAggregateToken } from './SimpleDbEntityAggregateToken'
import { SimpleDbEntityAgreedRisks } from './SimpleDbEntityAgreedRisks'
import { SimpleDbEntityAllNetworks } from './SimpleDbEntityAllNetworks'
import { SimpleDbEntityAppCleanup } from './SimpleDbEntityAppCleanup'
import { SimpleDbEntityApproval } from './SimpleDbEntityApproval'
import { SimpleDbEntityAppStatus } from './SimpleDbEntityAppStatus'
import { SimpleDbEntityAskedPayments } from './SimpleDbEntityAskedPayments'
import { SimpleDbEntityBabylonSync } from './SimpleDbEntityBabylonSync'
import { SimpleDbEntityBrowserBookmarks } from './SimpleDbEntityBrowserBookmarks'
import { SimpleDbEntityBrowserClosedTabs } from './SimpleDbEntityBrowserClosedTabs'
import { SimpleDbEntityBrowserHistory } from './SimpleDbEntityBrowserHistory'
import { SimpleDbEntityBrowserRiskWhiteList } from './SimpleDbEntityBrowserRiskWhiteList'
import { SimpleDbEntityBrowserTabs } from './SimpleDbEntityBrowserTabs'
import { SimpleDbEntityBTCFreshAddress } from './SimpleDbEntityBTCFreshAddress'
import { SimpleDbEntityBTCFreshAddressMeta } from './SimpleDbEntityBTCFreshAddressMeta'
import { SimpleDbEntityChainResource } from './SimpleDbEntityChainResource'
import { SimpleDbEntityChangeHistory } from './SimpleDbEntityChangeHistory'
import { SimpleDbEntityCustomNetwork } from './SimpleDbEntityCustomNetwork'
import { SimpleDbEntityCustomRpc } from './SimpleDbEntityCustomRpc'
import { SimpleDbEntityCustomTokens } from './SimpleDbEntityCustomTokens'
import { SimpleDbEntityDappConnection } from './SimpleDbEntityDappConnection'
import { SimpleDbEntityDefaultWalletSettings } from './SimpleDbEntityDefaultWalletSettings'
import { SimpleDbEntityEarn } from './SimpleDbEntityEarn'
import { SimpleDbEntityEarnExtra } from './SimpleDbEntityEarnExtra'
import { SimpleDbEntityEarnOrders } from './SimpleDbEntityEarnOrders'
import { SimpleDbEntityIpTable } from './SimpleDbEntityIpTable'
import { SimpleDbEntityLegacyWalletNames } from './SimpleDbEntityLegacyWalletNames'
import { SimpleDbEntityLightning } from './SimpleDbEntityLightning'
import { SimpleDbEntityLocalHistory } from './SimpleDbEntityLocalHistory'
import { SimpleDbEntityLocalNFTs } from './SimpleDbEntityLocalNFTs'
import { SimpleDbEntityLocalTokens } from './SimpleDbEntityLocalTokens'
import { SimpleDbEntityMarketSeen } from './SimpleDbEntityMarketSeen'
import { SimpleDbEntityMarketWatchList } from './SimpleDbEntityMarketWatchList'
import { SimpleDbEntityMarketWatchListV2 } from './SimpleDbEntityMarketWatchListV2'
import { SimpleDbEntityNetworkSelector } from './SimpleDbEntityNetworkSelector'
import { SimpleDbEntityNotificationSettings } from './SimpleDbEntityNotificationSettings'
import { SimpleDbEntityPerp } from './SimpleDbEntityPerp'
import { SimpleDbEntityRecentNetworks } from './SimpleDbEntityRecentNetworks'
import { SimpleDbEntityRecentRecipients } from './SimpleDbEntityRecentRecipients'
import { SimpleDbEntityReferralCode } from './SimpleDbEntityReferralCode'
import { SimpleDbEntityRiskTokenManagement } from './SimpleDbEntityRiskTokenManagement'
import { SimpleDbEntityRiskyTokens } from './SimpleDbEntityRiskyTokens'
import { SimpleDbEntityServerNetwork } from './SimpleDbEntityServerNetwork'
import { SimpleDbEntitySignedOrders } from './SimpleDbEntitySignedOrders'
import { SimpleDbEntitySwapConfigs } from './SimpleDbEntitySwapConfigs'
import { SimpleDbEntitySwapHistory } from './SimpleDbEntitySwapHistory'
import { SimpleDbEntitySwapNetworksSort } from './SimpleDbEntitySwapNetworksSort'
import { SimpleDbEntityUniversalSearch } from './SimpleDbEntityUniversalSearch'
import { SimpleDbEntityV4MigrationResult } from './SimpleDbEntityV4MigrationResult'
import { SimpleDbEntityVudad } from './SimpleDbEntityVudad'
import { SimpleDbEntityVudadTransfer } from './SimpleDbEntityVudadTransfer'
import { SimpleDbEntityWalletBanner } from './SimpleDbEntityWalletBanner'
import { SimpleDbEntityWalletStatus } from './SimpleDbEntityWalletStatus'

/** Every entity, by the property under which it is reached. */
export const entityClasses = {
  accountSelector: SimpleDbEntityAccountSelector,
  accountValue: SimpleDbEntityAccountValue,
  addressBook: SimpleDbEntityAddressBook,
  addressInfo: SimpleDbEntityAddressInfo,
  aggregateToken: SimpleDbEntityAggregateToken,
  agreedRisks: SimpleDbEntityAgreedRisks,
  allNetworks: SimpleDbEntityAllNetworks,
  appCleanup: SimpleDbEntityAppCleanup,
  approval: SimpleDbEntityApproval,
  appStatus: SimpleDbEntityAppStatus,
  askedPayments: SimpleDbEntityAskedPayments,
  babylonSync: SimpleDbEntityBabylonSync,
  browserBookmarks: SimpleDbEntityBrowserBookmarks,
  browserClosedTabs: SimpleDbEntityBrowserClosedTabs,
  browserHistory: SimpleDbEntityBrowserHistory,
  browserRiskWhiteList: SimpleDbEntityBrowserRiskWhiteList,
  browserTabs: SimpleDbEntityBrowserTabs,
  btcFreshAddress: SimpleDbEntityBTCFreshAddress,
  btcFreshAddressMeta: SimpleDbEntityBTCFreshAddressMeta,
  chainResource: SimpleDbEntityChainResource,
  changeHistory: SimpleDbEntityChangeHistory,
  customNetwork: SimpleDbEntityCustomNetwork,
  customRpc: SimpleDbEntityCustomRpc,
  customTokens: SimpleDbEntityCustomTokens,
  dappConnection: SimpleDbEntityDappConnection,
  defaultWalletSettings: SimpleDbEntityDefaultWalletSettings,
  earn: SimpleDbEntityEarn,
  earnExtra: SimpleDbEntityEarnExtra,
  earnOrders: SimpleDbEntityEarnOrders,
  ipTable: SimpleDbEntityIpTable,
  legacyWalletNames: SimpleDbEntityLegacyWalletNames,
  lightning: SimpleDbEntityLightning,
  localHistory: SimpleDbEntityLocalHistory,
  localNFTs: SimpleDbEntityLocalNFTs,
  localTokens: SimpleDbEntityLocalTokens,
  marketSeen: SimpleDbEntityMarketSeen,
  marketWatchList: SimpleDbEntityMarketWatchList,
  marketWatchListV2: SimpleDbEntityMarketWatchListV2,
  networkSelector: SimpleDbEntityNetworkSelector,
  notificationSettings: SimpleDbEntityNotificationSettings,
  perp: SimpleDbEntityPerp,
  recentNetworks: SimpleDbEntityRecentNetworks,
  recentRecipients: SimpleDbEntityRecentRecipients,
  referralCode: SimpleDbEntityReferralCode,
  riskTokenManagement: SimpleDbEntityRiskTokenManagement,
  riskyTokens: SimpleDbEntityRiskyTokens,
  serverNetwork: SimpleDbEntityServerNetwork,
  signedOrders: SimpleDbEntitySignedOrders,
  swapConfigs: SimpleDbEntitySwapConfigs,
  swapHistory: SimpleDbEntitySwapHistory,
  swapNetworksSort: SimpleDbEntitySwapNetworksSort,
  universalSearch: SimpleDbEntityUniversalSearch,
  v4MigrationResult: SimpleDbEntityV4MigrationResult,
  vudad: SimpleDbEntityVudad,
  vudadTransfer: SimpleDbEntityVudadTransfer,
  walletBanner: SimpleDbEntityWalletBanner,
  walletStatus: SimpleDbEntityWalletStatus,
}
