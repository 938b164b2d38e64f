import { rootNavigationRef } from '@components/index'
import { EModalRoutes, ERootRoutes, EVudadPages, pageSecrets } from '@shared/routes'

/** Pairs with the device that shows the code, on the page for moving wallets. */
export function openDeviceTransfer({ code, server }: { code: string; server?: string }): void {
  rootNavigationRef.navigate(ERootRoutes.Modal, {
    screen: EModalRoutes.VudadModal,
    params: { screen: EVudadPages.VudadTransfer, params: { codeHandle: pageSecrets.keep(code), server } },
  })
}
