import { IInjectedProviderNames } from '@bridge/IInjectedProviderNames'
import { web3Errors } from '@bridge/web3Errors'
import { KelvraLocalError } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import type { DappRequest } from '@shared/types/dappRequest'
import { runAndLogFailure } from '../../api/runAndLogFailure'
import type { WebEmbedCall } from '../../webEmbed/messages'
import { dappMethod } from '../dappMethod'
import { ProviderApiBase } from '../ProviderApiBase'
import { callWebEmbedPage } from './callWebEmbedPage'
import { describeWallet } from './describeWallet'
import { isProviderApiPrivateAllowedMethod, isProviderApiPrivateAllowedOrigin } from './privateWhiteLists'
import { riskWarningTexts } from './riskWarningTexts'

/** The page's providers listen only after the answer. */
const beforeFirstEventsMs = 200

/** The wallet's own channel into pages: what its script there needs, and what its own pages may ask. */
export class ProviderApiPrivate extends ProviderApiBase {
  readonly providerName = IInjectedProviderNames.$private

  /** The hidden page has reported that it can be called. */
  isWebEmbedApiReady = false

  override admit({ data, origin, internal }: DappRequest): void {
    if (isProviderApiPrivateAllowedMethod(data.method)) return
    if (internal || isProviderApiPrivateAllowedOrigin(origin)) return
    throw web3Errors.provider.unauthorized(`${data.method} is not for sites`)
  }

  // It stands for no chain.
  notifyDappAccountsChanged(): void {}
  notifyDappChainChanged(): void {}

  /** A page is there. Soon after, it hears its accounts and its chain. */
  @dappMethod()
  async wallet_getConnectWalletInfo({ origin }: DappRequest, greeting?: { time?: number }) {
    const { backgroundApi } = this
    if (origin) {
      const notify = () =>
        backgroundApi.serviceDApp.notifyDAppAccountAndChainChangedWithCache({ targetOrigin: origin })
      setTimeout(() => void runAndLogFailure('A site did not hear its accounts', notify), beforeFirstEventsMs)
    }
    const time = Date.now()
    return {
      pong: true,
      time,
      delay: time - (Number(greeting?.time) || 0),
      debugLoggerConfig: { config: '', enabledKeys: [] },
      walletInfo: await describeWallet({ backgroundApi, origin }),
      providerState: {},
    }
  }

  /** What is known of the site, with the words for a warning in the user's language. */
  @dappMethod()
  async wallet_detectRiskLevel({ origin }: DappRequest) {
    if (!origin) throw new KelvraLocalError('Invalid request')
    const { serviceDiscovery } = this.backgroundApi
    const securityInfo = await serviceDiscovery.checkUrlSecurity({ url: origin, from: 'script' })
    const texts = Object.entries(riskWarningTexts).map(([name, id]) => [
      name,
      appLocale.intl.formatMessage({ id }),
    ])
    const i18n: Record<keyof typeof riskWarningTexts, string> = Object.fromEntries(texts)
    return { securityInfo, isExtension: false, i18n }
  }

  callWebEmbedApiProxy(call: WebEmbedCall): Promise<unknown> {
    const { backgroundApi } = this
    return callWebEmbedPage({ backgroundApi, call, checkIsReady: () => this.isWebEmbedApiReady })
  }
}
