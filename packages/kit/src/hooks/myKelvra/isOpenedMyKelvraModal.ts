import { rootNavigationRef } from '@components/index'
import { EModalRoutes } from '@shared/routes'

const opensDevices = (params: object | undefined) =>
  params !== undefined && 'screen' in params && params.screen === EModalRoutes.DeviceManagementModal

/** The route that shows the user's devices, if one does. */
export const isOpenedMyKelvraModal = () =>
  rootNavigationRef.isReady() &&
  rootNavigationRef.getRootState()?.routes.find(({ params }) => opensDevices(params))
