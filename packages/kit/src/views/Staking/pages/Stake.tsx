/*
 * Shows the deposit form for the product in the route's params: EarnFormPage supplies the form and
 * a close callback to the render function, and UniversalStake takes that callback as its
 * onSuccess.
 */
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EModalStakingRoutes, ModalStakingParamList } from '@shared/routes'
import { withEarnProviders } from '../../Earn/withEarnProviders'
import { EarnFormPage } from '../forms/EarnFormPage'
import { UniversalStake } from '../forms/UniversalStake'

export default withEarnProviders(function Stake() {
  const { params } = useAppRoute<ModalStakingParamList, EModalStakingRoutes.Stake>()
  return (
    <EarnFormPage
      title={ETranslations.earn_deposit_symbol}
      params={params}
      renderForm={(form, close) => <UniversalStake form={form} onSuccess={close} />}
    />
  )
})
