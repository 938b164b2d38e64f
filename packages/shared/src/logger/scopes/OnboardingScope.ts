/*
 * Records the device steps of onboarding, the choice of a device type and then the connection,
 * both on the server and in the local log.
 */
import { BaseScene, BaseScope, EScopeName, LogToLocal, LogToServer } from '../base'

class PageScene extends BaseScene {
  @LogToServer() @LogToLocal() pickYourDevice(deviceType: string) {
    // Wrapped in an object so that the value arrives under a field name rather than as a bare
    // string.
    return { deviceType }
  }

  @LogToServer() @LogToLocal() connectYourDevice(deviceType: string, channel: string) {
    return { deviceType, channel }
  }
}

export class OnboardingScope extends BaseScope {
  readonly scopeName = EScopeName.onboarding
  readonly page = this.createScene('page', PageScene)
}
