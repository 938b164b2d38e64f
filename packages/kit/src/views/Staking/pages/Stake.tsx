import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EModalStakingRoutes, ModalStakingParamList } from '@shared/routes'
import { EarnProviderMirror } from '../../Earn/EarnProviderMirror'
import { EarnFormPage } from '../forms/EarnFormPage'
import { UniversalStake } from '../forms/UniversalStake'

function BasicStakePage() {
  const { params } = useAppRoute<ModalStakingParamList, EModalStakingRoutes.Stake>()
  const navigation = useAppNavigation()
  const close = () => {
    navigation.pop()
    params.onSuccess?.()
  }
  return (
    <EarnFormPage
      title={ETranslations.earn_deposit_symbol}
      params={params}
      renderForm={(form) => <UniversalStake form={form} onSuccess={close} />}
    />
  )
}

export default function StakePage() {
  return (
    <HomeAccountSelectorProviderMirror>
      <EarnProviderMirror>
        <BasicStakePage />
      </EarnProviderMirror>
    </HomeAccountSelectorProviderMirror>
  )
}
