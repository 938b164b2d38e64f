/*
 * Registers the device with the platform's push service and passes on the id it gets as an event.
 * Where push isn't supported, `connect` ends quietly without one; a failed registration rejects.
 */
import { platform } from '@platform/index'
import { EPushProviderEventNames } from './PushProviderEvents'
import type { PushProviderEventEmitter } from './PushProviderEvents'

/** The phone's push service, which also shows what it brings. */
export class PushProviderMobile {
  private readonly eventEmitter: PushProviderEventEmitter

  constructor({ eventEmitter }: { eventEmitter: PushProviderEventEmitter }) {
    this.eventEmitter = eventEmitter
  }

  async connect(): Promise<void> {
    if (!(await platform.push.isSupported())) return
    const mobilePushId = await platform.push.register()
    this.eventEmitter.emit(EPushProviderEventNames.mobile_push_connected, { mobilePushId })
  }
}
