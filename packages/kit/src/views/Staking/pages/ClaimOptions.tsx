/*
 * Lets the user choose which claimable position to claim, then goes on to the claim page. The
 * shared options page does the work; this one supplies its texts, the request for the list and the
 * page that follows.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalStakingRoutes, type ModalStakingParamList } from '@shared/routes'
import { PositionOptions } from '../components/OptionList/PositionOptions'

export default function ClaimOptions() {
  const { params } = useAppRoute<ModalStakingParamList, EModalStakingRoutes.ClaimOptions>()
  return (
    <PositionOptions
      title={ETranslations.earn_claim_symbol}
      confirmText={ETranslations.earn_claim}
      product={params}
      readList={({ accountId, networkId, symbol, provider, vault }) =>
        backgroundApiProxy.serviceStaking.getClaimableList({ accountId, networkId, symbol, provider, vault })
      }
      nextPage={EModalStakingRoutes.Claim}
    />
  )
}
