/*
 * Gives its caller a handler that opens the token manager with the account's params.
 */
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { KelvraLocalError } from '@shared/errors'
import { EModalAssetListRoutes, EModalRoutes } from '@shared/routes'
import type { TokenManagerParams } from '@shared/routes'

/** Opens the page on which the user decides which tokens are listed. */
export function useManageToken(account: TokenManagerParams) {
  const navigation = useAppNavigation()
  return {
    manageTokenEnabled: true,
    handleOnManageToken: (): void => {
      // Checked on the press and not while rendering, so the hook can be called before the derive
      // type is known. Without one, the modal doesn't open.
      if (!account.deriveType) throw new KelvraLocalError('deriveType is required')
      navigation.pushModal(EModalRoutes.MainModal, {
        screen: EModalAssetListRoutes.TokenManagerModal,
        params: account,
      })
    },
  }
}
