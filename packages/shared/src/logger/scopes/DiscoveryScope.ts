import { BaseScene, BaseScope, EScopeName, LogToLocal } from '../base'

/** How a site was entered. */
export enum EEnterMethod {
  /** Another part of the app had left an address to open. */
  externalNavigation = 'externalNavigation',
  trending = 'trending',
}

/** What an injected provider was asked. */
type DappRequest = { origin?: string; scope?: string; data?: unknown }

/** Parameters stay out: they hold messages to sign, to encrypt or to decrypt. */
const describeRequest = ({ origin, scope, data }: DappRequest) => {
  const method = typeof data === 'object' && data !== null && 'method' in data ? data.method : undefined
  return { origin, scope, method }
}

/** What follows in a page's address may be a login or an invitation. */
const siteOf = (url: string) => (URL.canParse(url) ? new URL(url).origin : url)

class BrowserScene extends BaseScene {
  @LogToLocal() clearTabs(event: { clearTabsAmount: number }) {
    return event
  }

  @LogToLocal() logRejectUrl(url: string) {
    return siteOf(url)
  }

  @LogToLocal() setTabsDataFunctionName(name: string) {
    return name
  }

  @LogToLocal() tabDragSorting() {}
}

class DappScene extends BaseScene {
  @LogToLocal() dappRequest({ request }: { request: DappRequest }) {
    return describeRequest(request)
  }

  @LogToLocal() dappRequestNotSupport({ request }: { request: DappRequest }) {
    return describeRequest(request)
  }

  @LogToLocal() dappOpenModal(event: { request: DappRequest; screens: unknown; params?: unknown }) {
    return { ...describeRequest(event.request), screens: event.screens }
  }

  @LogToLocal() dappRiskDetect(event: {
    riskLevel: unknown
    showContinueOperateCheckBox: boolean
    currentContinueOperate: boolean
  }) {
    return event
  }

  @LogToLocal() dappUse(event: {
    dappName?: string
    dappDomain: string
    action: 'ConnectWallet'
    network?: string
    failReason?: string
  }) {
    return event
  }

  @LogToLocal() disconnect(event: {
    dappDomain: string
    disconnectType: 'WalletConnect' | 'Injected'
    disconnectFrom: string
  }) {
    return event
  }

  @LogToLocal() enterDapp(event: { dappDomain: string; dappName?: string; enterMethod?: EEnterMethod }) {
    return { ...event, dappDomain: siteOf(event.dappDomain) }
  }
}

export class DiscoveryScope extends BaseScope {
  readonly scopeName = EScopeName.discovery
  readonly browser = this.createScene('browser', BrowserScene)
  readonly dapp = this.createScene('dapp', DappScene)
}
