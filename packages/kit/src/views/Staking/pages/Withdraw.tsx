import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EModalStakingRoutes, ModalStakingParamList } from '@shared/routes'
import { EarnProviderMirror } from '../../Earn/EarnProviderMirror'
import { EarnFormPage } from '../forms/EarnFormPage'
import { UniversalWithdraw } from '../forms/UniversalWithdraw'

function BasicWithdrawPage() {
  const { params } = useAppRoute<ModalStakingParamList, EModalStakingRoutes.Withdraw>()
  const navigation = useAppNavigation()
  const close = () => {
    navigation.pop()
    params.onSuccess?.()
  }
  return (
    <EarnFormPage
      title={ETranslations.earn_withdraw_symbol}
      params={params}
      renderForm={(form) => <UniversalWithdraw form={form} identity={params.identity} onSuccess={close} />}
    />
  )
}

export default function WithdrawPage() {
  return (
    <HomeAccountSelectorProviderMirror>
      <EarnProviderMirror>
        <BasicWithdrawPage />
      </EarnProviderMirror>
    </HomeAccountSelectorProviderMirror>
  )
}
