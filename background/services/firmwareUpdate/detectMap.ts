/*
 * Keeps a persisted entry for each device, under its connectId, with the time of the last look and
 * the updates found. shouldDetect reads that time to space the looks, and the writers go through
 * change, which copies the map and replaces a single entry.
 */
import { checkIsRecent } from '@shared/helpers/checkIsRecent'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { FirmwareUpdateInfo, FirmwareUpdatesDetectStatus } from '@shared/types/firmwareUpdateInfo'
import { firmwareUpdatesDetectStatusPersistAtom } from '../../states/atoms'

type ById = { connectId: string }
type Status = NonNullable<FirmwareUpdatesDetectStatus[string]>

/** Each look searches over Bluetooth. */
const detectInterval = getTimeDurationMs({ minute: 1 })

const change = ({ connectId, update }: ById & { update: (status: Status) => Status | undefined }) =>
  firmwareUpdatesDetectStatusPersistAtom.set((all) => ({
    ...all,
    [connectId]: update(all?.[connectId] ?? {}),
  }))

/** When each device was looked at, and what was found. */
export const detectMap = {
  async shouldDetect({ connectId }: ById): Promise<boolean> {
    const { lastDetectAt } = (await firmwareUpdatesDetectStatusPersistAtom.get())?.[connectId] ?? {}
    return !checkIsRecent(lastDetectAt, detectInterval)
  },
  updateLastDetectAt: ({ connectId }: ById) =>
    change({ connectId, update: (status) => ({ ...status, lastDetectAt: Date.now() }) }),
  resetLastDetectAt: ({ connectId }: ById) =>
    change({ connectId, update: (status) => ({ ...status, lastDetectAt: undefined }) }),
  updateInfo: ({ connectId, info }: ById & { info: FirmwareUpdateInfo }) =>
    change({
      connectId,
      // Merged by firmware type, so news of ble leaves what is known of the main firmware in
      // place.
      update: (status) => ({ ...status, updateInfo: { ...status.updateInfo, [info.firmwareType]: info } }),
    }),
  // The time of the last look goes with it. The key stays with undefined, which is read as an
  // empty entry.
  deleteUpdateInfo: ({ connectId }: ById) => change({ connectId, update: () => undefined }),
}
