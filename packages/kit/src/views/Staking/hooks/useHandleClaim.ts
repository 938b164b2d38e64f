import { useCallback } from 'react'
import { EClaimType } from '@shared/enums/earn'
import { EModalStakingRoutes } from '@shared/routes'
import type { DecimalText } from '@shared/types/decimalText'
import type { StakingInfo } from '@shared/types/stakingInfo'
import type { EarnProtocolInfo, EarnTokenInfo } from '../components/ProtocolDetails/earnActionContext'
import { useOpenStakingPage } from './useOpenStakingPage'
import { useUniversalClaim } from './useUniversalHooks'

type Claim = {
  claimType: string
  symbol: string
  protocolInfo?: EarnProtocolInfo
  tokenInfo?: EarnTokenInfo
  claimAmount: string
  /** Of a reward that is paid in another token. */
  claimTokenAddress?: string
  fiatValue?: DecimalText
  /** Which of several positions is meant. */
  identity?: string
  stakingInfo: StakingInfo
}

/** Gives the way to a claim: its confirmation, or the list of positions where one has to be chosen first. */
export function useHandleClaim({ accountId, networkId }: { accountId: string; networkId: string }) {
  const claimByServer = useUniversalClaim({ accountId, networkId })
  const openPage = useOpenStakingPage()
  return useCallback(
    async ({ claimType, claimAmount, protocolInfo, tokenInfo, ...claim }: Claim) => {
      const { provider = '', vault } = protocolInfo ?? tokenInfo ?? {}
      const { symbol, identity } = claim
      if (claimType === EClaimType.ClaimOrder && !identity) {
        const { indexedAccountId } = tokenInfo ?? {}
        const product = { accountId, indexedAccountId, networkId, symbol, provider, vault }
        openPage(EModalStakingRoutes.ClaimOptions, product)
        return
      }
      await claimByServer({ ...claim, amount: claimAmount, provider, vault, protocolVault: vault })
    },
    [accountId, networkId, claimByServer, openPage],
  )
}
