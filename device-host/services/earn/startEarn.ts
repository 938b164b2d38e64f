/*
 * Gathers the handlers of the earn calls into one service. Most come straight from the
 * neighbouring modules; startEarn itself only adds the small ones. Calls that have no meaning on
 * test chains either get a fixed, harmless answer, so that the page goes on working, or are
 * refused through refuseElsewhere.
 */
import { linkDepositor } from '../referral/linkAccount'
import type { StartService } from '../Service'
import { ServerError } from '../ServerError'
import { refuse } from '../wallet/readInput'
import { checkEarnAmount, describeEarnTransaction, estimateEarnFee, fetchEarnAllowance } from './amounts'
import { buildEarnClaim, buildEarnStake, buildEarnUnstake, fetchEarnSignRequest } from './builds'
import { fetchEarnApyHistory, fetchEarnDetails } from './describeDetails'
import { fetchEarnManagePage } from './describeManagePage'
import { loadWords } from './loadWords'
import {
  fetchEarnAccountAssets,
  fetchEarnAvailableAssets,
  fetchEarnProtocols,
  fetchEarnRecommendations,
} from './lists'
import {
  fetchEarnAirdrops,
  fetchEarnClaimable,
  fetchEarnHistory,
  fetchEarnInvestment,
  fetchEarnOverview,
  fetchEarnPositions,
  fetchEarnWithdrawable,
} from './positions'

/** Of providers that only real networks have. */
const refuseElsewhere = async () => {
  // Thrown inside an async function, so the caller gets a rejected promise, as from the other
  // handlers.
  throw new ServerError({ code: 501, message: 'This is not available on test chains' })
}

/** The earn server: it offers what one can lend and stake on the test chains. */
export const startEarn: StartService = () => ({
  calls: {
    buildEarnClaim,
    // The depositor is linked only after the build has succeeded, so a refused stake links nobody.
    // The link is awaited too: if it fails, the call fails and the built transaction isn't
    // returned.
    buildEarnStake: async (context) => {
      const built = await buildEarnStake(context)
      await linkDepositor(context)
      return built
    },
    buildEarnUnstake,
    checkEarnAmount,
    // An empty list, without looking at the request.
    checkEthenaKyc: async () => [],
    describeEarnTransaction,
    estimateEarnFee,
    fetchEarnAccountAssets,
    fetchEarnAirdrops,
    fetchEarnAllowance,
    fetchEarnApyHistory,
    fetchEarnAvailableAssets,
    fetchEarnBanners: async () => [],
    // No region is blocked, whoever asks.
    fetchEarnBlockedRegion: async () => ({ isBlockedRegion: false }),
    fetchEarnClaimable,
    fetchEarnDetails,
    fetchEarnDetailsV1: refuseElsewhere,
    fetchEarnHistory,
    fetchEarnInvestment,
    fetchEarnManagePage,
    fetchEarnOverview,
    fetchEarnPositions,
    fetchEarnProtocols,
    // One question with its answer, the same for each product. The words are loaded per request,
    // since the language depends on its locale.
    fetchEarnQuestions: async (context) => {
      const { say } = await loadWords(context)
      const text = say('questionWhatText')
      return { list: [{ title: { text: say('questionWhat') }, description: { text } }] }
    },
    fetchEarnRecommendations,
    fetchEarnSignRequest,
    fetchEarnWithdrawable,
    fetchLidoPermit: refuseElsewhere,
    pushEarnUnstake: refuseElsewhere,
    recordEarnClaim: refuseElsewhere,
    // Nobody here is owed anything for an order: the chain knows what became of it.
    reportEarnOrder: async ({ input: { orderId, networkId, txId } }) =>
      orderId && networkId && txId ? null : refuse('orderId, networkId and txId are needed'),
    verifyEarnSignature: refuseElsewhere,
  },
})
