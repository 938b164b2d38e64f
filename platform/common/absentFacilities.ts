import type { Biometrics } from '../ports/biometrics'
import type { Bluetooth } from '../ports/bluetooth'
import type { CloudDrive } from '../ports/cloudDrive'
import type { DualScreen } from '../ports/dualScreen'
import type { Nfc } from '../ports/nfc'
import { NotAvailable } from '../ports/NotAvailable'
import type { PackageInstaller } from '../ports/packageInstaller'
import type { Push } from '../ports/push'
import type { SiteData } from '../ports/siteData'

const isSupported = async () => false
/**
 * Being async, the function rejects instead of throwing at the call, so callers handle it like a
 * failure of the real facility.
 */
const refuse = (facility: string) => async () => {
  throw new NotAvailable({ facility })
}

const biometrics: Biometrics = {
  hasHardware: isSupported,
  isEnrolled: isSupported,
  kinds: async () => [],
  // Failure is part of this method's result, so it resolves with one rather than rejecting.
  authenticate: async () => ({ success: false, error: 'not_available' }),
}
const bluetooth: Bluetooth = {
  state: async () => 'unsupported',
  requestPermission: isSupported,
  openSettings: refuse('Bluetooth'),
  // Nothing is ever reported, but callers still get a function to end the subscription with.
  subscribe: () => () => undefined,
  scan: refuse('Bluetooth'),
  connect: refuse('Bluetooth'),
  // Nothing can be connected, so there is nothing left to do and no reason to fail.
  disconnect: async () => undefined,
}
const nfc: Nfc = {
  state: async () => 'unsupported',
  openSettings: refuse('NFC'),
  connect: refuse('NFC'),
}
const push: Push = { isSupported, register: refuse('push notifications') }
const cloudDrive: CloudDrive = {
  isSupported,
  getUser: async () => undefined,
  signIn: refuse('cloud drive'),
  // Nobody can be signed in, so signing out succeeds.
  signOut: async () => undefined,
  getAccessToken: async () => undefined,
}
const packageInstaller: PackageInstaller = {
  isSupported,
  download: refuse('package downloads'),
  subscribe: () => () => undefined,
  downloadSignature: refuse('package downloads'),
  verifySignature: refuse('package installation'),
  verifyPackage: refuse('package installation'),
  install: refuse('package installation'),
}
const dualScreen: DualScreen = {
  isDualScreenDevice: isSupported,
  isSpanning: isSupported,
  windowRects: async () => [],
  hingeBounds: async () => null,
  subscribe: () => () => undefined,
}
const siteData: SiteData = { isSupported, clearAll: refuse("removal of sites' data") }

/** What nothing serves yet. */
export const absentFacilities = {
  biometrics,
  bluetooth,
  nfc,
  push,
  cloudDrive,
  packageInstaller,
  dualScreen,
  siteData,
}
