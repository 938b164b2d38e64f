import { expect, it, vi } from 'vitest'
import type { AppUpdateInfo } from '@background/states/atoms'
import { EAppUpdateStatus, EUpdateStrategy } from '@shared/enums/appUpdate'
import { installPendingUpdate } from './installPendingUpdate'

const newer = '999.0.0'

async function start(update: Partial<AppUpdateInfo>, install = async () => {}) {
  const steps: string[] = []
  // Makes a function that notes its step when it's called, not when it's made.
  const note = (step: string) => async () => void steps.push(step)
  const record: AppUpdateInfo = {
    latestVersion: newer,
    status: EAppUpdateStatus.ready,
    updateStrategy: EUpdateStrategy.seamless,
    updateAt: 0,
    ...update,
  }
  await installPendingUpdate({
    serviceAppUpdate: {
      getUpdateInfo: async () => record,
      refreshUpdateStatus: note('refresh'),
      reset: note('reset'),
    },
    install: async () => {
      steps.push('install')
      await install()
    },
    display: () => void steps.push('display'),
  })
  return steps
}

// The last case changes nothing in the record, so it's installed, and 'display' must be absent:
// the app isn't shown when the installation succeeds.
it.each([
  ['only asks about other updates', { updateStrategy: EUpdateStrategy.force }, ['display']],
  ['has nothing to install yet', { status: EAppUpdateStatus.downloadPackage }, ['display']],
  ['is the first of the new version', { latestVersion: '0.0.1' }, ['refresh', 'display']],
  ['gives way to the update', {}, ['install']],
])('a start that %s', async (_case, update, steps) => {
  expect(await start(update)).toEqual(steps)
})

it('shows the app at once when the installation fails, and forgets the update', async () => {
  const install = vi.fn().mockRejectedValue(new Error('No space'))
  // The order matters: the app is shown before the update is reset.
  expect(await start({}, install)).toEqual(['install', 'display', 'reset'])
})
