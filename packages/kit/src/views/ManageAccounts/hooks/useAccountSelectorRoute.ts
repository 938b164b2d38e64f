import { useAppRoute } from '@kit/hooks/useAppRoute'
import type { AccountManagerStacksParamList, EAccountManagerStacksRoutes } from '@shared/routes'

/** For the parts of the account selector's page. */
export const useAccountSelectorRoute = () =>
  useAppRoute<AccountManagerStacksParamList, EAccountManagerStacksRoutes.AccountSelectorStack>()
