import { platform } from '@platform/index'
import { wait } from '@shared/helpers/timingHelpers'
import { whenUnlocked } from '../../password/whenUnlocked'

type Switch = {
  origin: string
  oldNetworkId?: string
  newNetworkId: string
  /** Whether the user has the site in front. */
  checkIsSeen: () => boolean
}

const betweenLooksMs = 1000

/** Sites that have changed their network behind another tab. */
export class SwitchNotices {
  private readonly unseen = new Map<string, Switch>()

  /**
   * Gives the network to tell of, once the user sees the site. Nothing where it is back on the one that they know, or
   * another call waits to tell.
   */
  async waitUntilSeen(change: Switch): Promise<string | undefined> {
    const { unseen } = this
    const { origin, checkIsSeen } = change
    const first = unseen.get(origin)
    unseen.set(origin, { ...change, oldNetworkId: first ? first.oldNetworkId : change.oldNetworkId })
    if (first) return undefined
    await whenUnlocked()
    while (!checkIsSeen() || platform.appState.current() !== 'active') {
      await wait(betweenLooksMs)
      await whenUnlocked()
    }
    const { oldNetworkId, newNetworkId } = unseen.get(origin) ?? change
    unseen.delete(origin)
    return newNetworkId === oldNetworkId ? undefined : newNetworkId
  }
}
