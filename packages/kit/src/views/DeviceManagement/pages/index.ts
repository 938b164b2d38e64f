/*
 * Ties route names to pages that are imported on demand, in one table for the device management
 * modal and one for onboarding.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import {
  EModalDeviceManagementRoutes,
  EOnboardingPages,
  type ModalDeviceManagementParamList,
  type OnboardingPagesParamList,
} from '@shared/routes'

/**
 * Used in both tables, so a change to its options reaches both routes.
 */
const guide = page(() => import('./DeviceGuideModal'))
/**
 * The page draws its own back button, and a header would add a second bar above it.
 */
const shop = page(() => import('./KelvraHardwareWallet'), { headerShown: false })

export const deviceManagementPages = {
  [EModalDeviceManagementRoutes.GuideModal]: guide,
  [EModalDeviceManagementRoutes.DeviceListModal]: page(() => import('./DeviceManagementListModal')),
  [EModalDeviceManagementRoutes.DeviceDetailModal]: page(() => import('./DeviceDetailsModal')),
  [EModalDeviceManagementRoutes.BuyKelvraHardwareWallet]: shop,
  [EModalDeviceManagementRoutes.HardwareTroubleshootingModal]: page(
    () => import('./HardwareTroubleshootingModal'),
  ),
} satisfies PageTable<ModalDeviceManagementParamList>

/** For who has no device yet. */
export const firstDevicePages = {
  [EOnboardingPages.DeviceManagementGuide]: guide,
  [EOnboardingPages.KelvraHardwareWallet]: shop,
} satisfies PageTable<OnboardingPagesParamList>
