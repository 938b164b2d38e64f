/*
 * Holds the calls that answer the same whatever the input, so none of them takes the context or
 * asks a node.
 */
import { WalletServerError } from '../WalletServerError'

const answerNothing = async () => ({})

/** What this server has nothing of: its only source is the node. */
export const constantAnswers = {
  checkHealth: answerNothing,
  fetchAppUpdate: answerNothing,
  fetchVersionInfo: answerNothing,
  fetchSetting: answerNothing,
  fetchWalletConfig: answerNothing,
  fetchDefiList: answerNothing,
  registerNotifications: async () => ({ badges: 0 }),
  // Rejects instead of giving an empty result, unlike the others here.
  resolveName: async () => {
    throw new WalletServerError({ code: 501, message: 'Names are not available' })
  },
  fetchRawTransactions: async () => ({ transactionMap: {} }),
  parseSignature: async () => null,
}
