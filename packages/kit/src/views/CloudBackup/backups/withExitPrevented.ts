import { cloudBackupExitPreventAtom } from '@background/states/atoms'

/** While wallets are on their way, the app asks before it is left. */
export async function withExitPrevented<Result>(task: () => Promise<Result>): Promise<Result> {
  await cloudBackupExitPreventAtom.set({ shouldPreventExit: true })
  try {
    return await task()
  } finally {
    await cloudBackupExitPreventAtom.set({ shouldPreventExit: false })
  }
}
