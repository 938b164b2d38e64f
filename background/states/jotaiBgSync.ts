/*
 * Passes atom values three ways: a screen's write goes to the background, a starting screen
 * fetches all states, and the background broadcasts a new value to the screens. The role given to
 * the constructor decides which of these act. The background must be set before a broadcast, which
 * throws without it.
 */
import { KelvraLocalError } from '@shared/errors'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import { appSingletons } from '@shared/singletons/appSingletons'
import { GLOBAL_STATES_SYNC_BROADCAST_METHOD_NAME } from './GLOBAL_STATES_SYNC_BROADCAST_METHOD_NAME'
import { jotaiInitFromUi } from './jotaiInitFromUi'
import type { BackgroundBroadcast } from './SyncRecord'
import type { ProcessRole } from './wrapAtomPro'

declare module '@shared/singletons/appSingletons' {
  interface AppSingletons {
    $jotaiBgSync?: JotaiBgSync
  }
}

type StateUpdate = { name: string; payload: unknown }

type Background = {
  getAtomStates: () => Promise<{ states: Record<string, unknown> }>
  setAtomValue: (name: string, payload: unknown) => Promise<unknown>
  bridgeExtBg?: { requestToAllUi: (message: { method: string; params: BackgroundBroadcast }) => unknown }
}

/**
 * Carries atoms between the screens' processes and the background's where they are apart, as in a browser
 * extension: the background holds the master copy. On the phone they are one process, and nothing here acts.
 */
export class JotaiBgSync {
  backgroundApiProxy?: Background & { backgroundApi?: Background }
  private readonly env: ProcessRole

  constructor({ env = platformEnv }: { env?: ProcessRole } = {}) {
    this.env = env
  }

  /**
   * A proxy that carries the background in its `backgroundApi` field gives way to that one;
   * otherwise the proxy itself is called.
   */
  get backgroundApi(): Background | undefined {
    return this.backgroundApiProxy?.backgroundApi ?? this.backgroundApiProxy
  }

  setBackgroundApi(backgroundApi: JotaiBgSync['backgroundApiProxy']): void {
    this.backgroundApiProxy = backgroundApi
  }

  async proxyStateUpdateActionFromUiToBg({ name, payload }: StateUpdate): Promise<unknown> {
    // The background's promise is passed on, so the caller waits for the write there and meets its
    // failure.
    return this.env.isExtensionUi ? this.backgroundApi?.setAtomValue(name, payload) : undefined
  }

  async jotaiInitFromUi(): Promise<void> {
    if (!this.env.isExtensionUi || !this.backgroundApi) return
    // This calls the imported function, not the method of the same name. It marks the values as
    // forced, so that they are laid into the copies instead of being sent back.
    await jotaiInitFromUi(await this.backgroundApi.getAtomStates())
  }

  async broadcastStateUpdateFromBgToUi({ name, payload }: StateUpdate): Promise<void> {
    if (!this.env.isExtensionBackground) return
    const bridge = this.backgroundApi?.bridgeExtBg
    // Dropping the update silently would leave open screens with an old value.
    if (!bridge) throw new KelvraLocalError('backgroundApi.bridgeExtBg is not ready')
    // The answer is not awaited: a write in the background doesn't wait for the screens.
    bridge.requestToAllUi({
      method: GLOBAL_STATES_SYNC_BROADCAST_METHOD_NAME,
      params: { $$isFromBgStatesSyncBroadcast: true, name, payload },
    })
  }
}

export const jotaiBgSync = new JotaiBgSync()
// `wrapAtomPro` can reach the instance by this slot without an import, which matters as this
// module itself imports the atoms through `jotaiInitFromUi`.
appSingletons.$jotaiBgSync = jotaiBgSync
