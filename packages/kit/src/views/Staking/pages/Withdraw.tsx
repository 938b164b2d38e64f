import { useAppRoute } from '@kit/hooks/useAppRoute'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EModalStakingRoutes, ModalStakingParamList } from '@shared/routes'
import { withEarnProviders } from '../../Earn/withEarnProviders'
import { EarnFormPage } from '../forms/EarnFormPage'
import { UniversalWithdraw } from '../forms/UniversalWithdraw'

export default withEarnProviders(function Withdraw() {
  const { params } = useAppRoute<ModalStakingParamList, EModalStakingRoutes.Withdraw>()
  return (
    <EarnFormPage
      title={ETranslations.earn_withdraw_symbol}
      params={params}
      renderForm={(form, close) => (
        <UniversalWithdraw form={form} identity={params.identity} onSuccess={close} />
      )}
    />
  )
})
