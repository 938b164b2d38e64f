/*
 * Offers the entries of a product's withdraw list for a choice, with Withdraw as the page that
 * follows. readList takes account and product as its argument instead of closing over params, so
 * PositionOptions decides for which account the list is read.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalStakingRoutes, type ModalStakingParamList } from '@shared/routes'
import { PositionOptions } from '../components/OptionList/PositionOptions'

export default function WithdrawOptions() {
  const { params } = useAppRoute<ModalStakingParamList, EModalStakingRoutes.WithdrawOptions>()
  return (
    <PositionOptions
      title={ETranslations.earn_withdraw_symbol}
      confirmText={ETranslations.global_withdraw}
      product={params}
      readList={({ accountId, networkId, symbol, provider, vault }) =>
        backgroundApiProxy.serviceStaking.getWithdrawList({ accountId, networkId, symbol, provider, vault })
      }
      nextPage={EModalStakingRoutes.Withdraw}
    />
  )
}
