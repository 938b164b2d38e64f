/*
 * Declares what users do with a wallet. The walletActions scene targets both the server and the
 * local log, while the banner and address type scenes target the server only. Methods whose names
 * begin with action return their argument unchanged; the remaining ones pick named fields from it.
 */
import { BaseScene, BaseScope, EScopeName, LogToLocal, LogToServer, pickFields } from '../base'

type WalletAction = { walletType?: string; networkId?: string; source?: string }
/**
 * Every field here and in WalletAction is optional, so even {} is accepted and an event may come
 * without details.
 */
type Trade = WalletAction & { tradeType?: string; isSoftwareWalletOnlyUser?: boolean }

class WalletActionsScene extends BaseScene {
  /**
   * Because the argument is returned whole, properties outside the type go along too. The compiler
   * rejects extra ones only in object literals, not in an object held in a variable, so build the
   * argument from the listed fields.
   */
  @LogToServer() @LogToLocal() actionBuy(action: Trade) {
    return action
  }

  @LogToServer() @LogToLocal() actionSell(action: Trade) {
    return action
  }

  @LogToServer() @LogToLocal() actionTrade(action: Trade) {
    return action
  }

  @LogToServer() @LogToLocal() actionSend(action: Trade) {
    return action
  }

  @LogToServer() @LogToLocal() actionReceive(action: Trade) {
    return action
  }

  @LogToServer() @LogToLocal() actionEarn(action: Trade) {
    return action
  }

  @LogToServer() @LogToLocal() actionCopyAddress(action: WalletAction) {
    return action
  }

  @LogToServer() @LogToLocal() actionViewInExplorer(action: WalletAction) {
    return action
  }

  @LogToServer() @LogToLocal() actionExportPublicKey(action: WalletAction) {
    return action
  }

  @LogToServer() @LogToLocal() actionExportXpub(action: WalletAction) {
    return action
  }

  /**
   * The payload describes the action and must never hold the exported key: it is returned whole,
   * and the server is one of the targets. The same goes for the xprvt event.
   */
  @LogToServer() @LogToLocal() actionExportPrivateKey(action: WalletAction) {
    return action
  }

  @LogToServer() @LogToLocal() actionExportXprvt(action: WalletAction) {
    return action
  }

  @LogToServer() @LogToLocal() actionVote(action: WalletAction) {
    return action
  }

  @LogToServer() @LogToLocal() actionStaking(action: Trade) {
    return action
  }

  /**
   * The field is spelt networkID here, unlike networkId in WalletAction, and the picked name has
   * to match that spelling.
   */
  @LogToServer() @LogToLocal() buyStarted(token: {
    tokenAddress?: string
    tokenSymbol?: string
    networkID?: string
  }) {
    return pickFields(token, 'tokenAddress', 'tokenSymbol', 'networkID')
  }

  /**
   * Picking names top-level fields only, so details goes along as one object with whatever it
   * holds.
   */
  @LogToServer() @LogToLocal() switchNetwork(network: {
    networkName: string
    details: { isCustomNetwork?: boolean }
  }) {
    return pickFields(network, 'networkName', 'details')
  }
}

class WalletBannerScene extends BaseScene {
  @LogToServer() walletBannerViewed(banner: { bannerId: string }) {
    return pickFields(banner, 'bannerId')
  }

  @LogToServer() walletBannerClicked(banner: { bannerId: string; type: string }) {
    return pickFields(banner, 'bannerId', 'type')
  }
}

class AddressTypeScene extends BaseScene {
  @LogToServer() addressTypeSelected(choice: { networkId: string; type: string }) {
    return pickFields(choice, 'networkId', 'type')
  }
}

export class WalletScope extends BaseScope {
  readonly scopeName = EScopeName.wallet
  readonly walletActions = this.createScene('walletActions', WalletActionsScene)
  readonly walletBanner = this.createScene('walletBanner', WalletBannerScene)
  readonly addressType = this.createScene('addressType', AddressTypeScene)
}
