/*
 * Shows the home page of a hardware wallet for the wallet named in the route, passing on walletId
 * alone and adding no account selector provider.
 */
import { useAppRoute } from '@kit/hooks/useAppRoute'
import type { AccountManagerStacksParamList, EAccountManagerStacksRoutes } from '@shared/routes'
import { HardwareHomeScreenPage } from '../components/HardwareHomeScreen/HardwareHomeScreenPage'

export default function HardwareHomeScreen() {
  const { params } = useAppRoute<
    AccountManagerStacksParamList,
    EAccountManagerStacksRoutes.HardwareHomeScreenModal
  >()
  return <HardwareHomeScreenPage walletId={params.walletId} />
}
