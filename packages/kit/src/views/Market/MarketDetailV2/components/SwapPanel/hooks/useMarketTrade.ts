/*
 * Joins the panel's hooks into one object for a single market token. The network's config and what
 * the user has set decide which token pays and which is had. That pair, with the account on the
 * network, drives the balance, the offer and the flow that trades or approves. The offer's refresh
 * goes into the flow, which calls it when nothing went out, so the offer must be set up first. An
 * approval comes back through the shared notification state, and its success makes the offer be
 * asked for anew.
 */
import { useInAppNotificationAtom } from '@background/states/atoms'
import { useNetInfo } from '@components/index'
import { useAccountOnNetwork } from '@kit/hooks/swap/useAccountOnNetwork'
import { useShareOfBalance } from '@kit/hooks/swap/useShareOfBalance'
import { ESwapApproveTransactionStatus, ESwapSlippageSegmentKey } from '@shared/enums/swap'
import { equalTokenNoCaseSensitive } from '@shared/tokens/compareTokens'
import type { MarketTokenDetail } from '@shared/types/marketToken'
import type { SwapToken } from '@shared/types/swapToken'
import { findTradeObstacle } from '../findTradeObstacle'
import { listPaymentTokens } from '../listPaymentTokens'
import { usePaidBalance } from './usePaidBalance'
import { useSpeedSwapFlow } from './useSpeedSwapFlow'
import { useSpeedSwapInit } from './useSpeedSwapInit'
import { useSpeedSwapOffer } from './useSpeedSwapOffer'
import { useSwapPanel } from './useSwapPanel'
import type { ESwapDirection } from './useTradeType'

const { PENDING, SUCCESS } = ESwapApproveTransactionStatus

/**
 * Makes a new object at every rendering, so usePaidBalance and useSpeedSwapOffer compare joined
 * addresses instead of the tokens themselves.
 */
const describeToken = (token: MarketTokenDetail): SwapToken => ({
  networkId: token.networkId,
  contractAddress: token.address,
  symbol: token.symbol,
  name: token.name,
  decimals: token.decimals,
  isNative: token.isNative,
  logoURI: token.logoUrl,
  networkLogoURI: '',
})

/** All that buying and selling one token takes, from what the user sets to what can be done with it. */
export function useMarketTrade({
  token,
  initialType,
}: {
  token: MarketTokenDetail
  initialType?: ESwapDirection
}) {
  const { networkId } = token
  const config = useSpeedSwapInit(networkId)
  const { provider, speedConfig, defaultTokens, swapMevNetConfig } = config
  const panel = useSwapPanel(initialType)
  const { isBuy, paymentAmount: amount, slippage: chosen } = panel
  const marketToken = describeToken(token)
  const paymentTokens = listPaymentTokens(defaultTokens, marketToken)
  // Until the user picks one, the first of the sorted list pays. It is undefined while the config
  // lists no tokens, and then no offer is asked for.
  const paymentToken = panel.paymentToken ?? paymentTokens[0]
  // The amount in the field is of fromToken: of the payment token when buying, of the market's
  // token when selling.
  const [fromToken, toToken] = isBuy ? [paymentToken, marketToken] : [marketToken, paymentToken]

  const { account, activeAccount, isKnown } = useAccountOnNetwork(networkId)
  const hasAccount = activeAccount.indexedAccount ?? activeAccount.dbAccount ?? activeAccount.account
  // Undefined without an account on this network. The balance then stays unknown, and the flow's
  // trade and approve return at once.
  const owner = account && { id: account.id, address: account.address }
  const balance = usePaidBalance(fromToken, owner)
  const countShare = useShareOfBalance(fromToken, balance)

  // For AUTO the panel holds only a preset value, which the network's own replaces here. A value
  // that the user chose goes through unchanged.
  const slippage =
    chosen.key === ESwapSlippageSegmentKey.AUTO ? { ...chosen, value: speedConfig.slippage } : chosen
  const [{ speedSwapApprovingTransaction: approval, speedSwapApprovingLoading }] = useInAppNotificationAtom()
  // The shared state holds a single approval, which may belong to another account or token.
  // Without this match its progress would show up here.
  const isOwnApproval =
    approval?.useAddress === owner?.address &&
    equalTokenNoCaseSensitive({ token1: approval?.fromToken, token2: fromToken })
  const ownApproval = isOwnApproval ? approval : undefined
  // The approval is passed on only once it succeeded. Its txId is among the things the offer
  // depends on, so that success triggers a new request without waiting for the next poll.
  const offer = useSpeedSwapOffer({
    fromToken,
    toToken,
    amount,
    account: owner,
    slippage: slippage.value,
    provider,
    spenderAddress: speedConfig.spenderAddress,
    approved: ownApproval?.status === SUCCESS ? ownApproval : undefined,
  })
  const flow = useSpeedSwapFlow({
    networkId,
    account: owner,
    slippage: slippage.value,
    disableMev: !swapMevNetConfig.includes(networkId),
    renewOffer: offer.refresh,
  })
  const { isInternetReachable } = useNetInfo()
  // Only an explicit false counts as offline. While reachability is unknown, trading isn't held
  // up.
  const isOffline = isInternetReachable === false
  // What stands after the spreads wins, so slippage here is the resolved one, not the panel's. The
  // panel's paymentToken stays undefined until one is picked, while fromToken and toToken already
  // contain the default.
  return {
    ...config,
    ...panel,
    networkId,
    slippage,
    paymentTokens,
    fromToken,
    toToken,
    balance,
    selectShare: (percent: number) => {
      const share = countShare(percent)
      // Where no share can be counted, what was typed stays in the field.
      if (share !== undefined) panel.setPaymentAmount(share)
    },
    offer,
    isOffline,
    /** Until then nobody can say that there is none. */
    isAccountKnown: isKnown || (activeAccount.ready && !hasAccount),
    obstacle: findTradeObstacle({
      accountId: owner?.id,
      amount,
      decimals: fromToken?.decimals,
      balance,
      isOffline,
    }),
    approval: ownApproval,
    /** The confirmation of what was filled in is being made ready, or in front. */
    isConfirming: flow.isOpening || flow.isBuilding,
    isApproving: flow.isOpening || (speedSwapApprovingLoading && ownApproval?.status === PENDING),
    isBuilding: flow.isBuilding,
    approve: flow.approve,
    trade: flow.trade,
  }
}

export type MarketTrade = ReturnType<typeof useMarketTrade>
