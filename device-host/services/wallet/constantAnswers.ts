/*
 * Holds fixed answers for calls that need no chain. Most give an empty value in the shape the call
 * expects, the exchange rates come from a shared table, and two calls throw a 501.
 */
import { currencies } from '../currencies'
import { ServerError } from '../ServerError'

const answerNothing = async () => ({})

/** What this server has nothing of: its only sources are the chains. */
export const constantAnswers = {
  checkHealth: answerNothing,
  fetchAppUpdate: answerNothing,
  fetchVersionInfo: answerNothing,
  fetchSetting: answerNothing,
  fetchWalletConfig: answerNothing,
  fetchWalletBanners: async () => [],
  fetchDefiList: answerNothing,
  fetchHardwareHomeScreens: async () => [],
  fetchDiscoveryHomePage: async () => ({ banners: [], trending: [] }),
  checkHost: async () => null,
  fetchExchangeRates: async () => currencies,
  // Throws rather than answering with something empty, so the caller can't take it for a result.
  proxyTronResources: async () => {
    throw new ServerError({ code: 501, message: 'Nobody gives energy away here' })
  },
  resolveName: async () => {
    throw new ServerError({ code: 501, message: 'Names are not available' })
  },
  parseSignature: async () => null,
  reportTypedData: answerNothing,
}
