import type { BackgroundApi } from '@background/api/BackgroundApi'
import { appIsLockedAtom, vudadTransferAtom } from '@background/states/atoms'
import { VudadTransferImportCancelledError } from '@shared/errors'
import { errorHelpers } from '@shared/errors/errorHelpers'
import { checkIsRecent } from '@shared/helpers/checkIsRecent'
import type { ImportedCredential } from '@shared/types/importedCredential'
import type { RevealableSeed } from '@shared/types/revealableSeed'
import type { TransferImportError } from '@shared/types/transferImport'
import { whenUnlocked } from '../../password/whenUnlocked'

export type TransferSecrets = Record<string, RevealableSeed | ImportedCredential>

type ImportRunOptions = {
  backgroundApi: BackgroundApi
  taskUUID: string
  /** By credential id, in plain text: they live no longer than the run. */
  secrets: TransferSecrets
  /** Of the phone that the wallets come from. */
  password?: string
}

/** With each of thousands of accounts, the screens would draw most of the time. */
const PROGRESS_INTERVAL_MS = 200

/** One import: what its steps share. */
export class ImportRun {
  readonly backgroundApi: BackgroundApi
  readonly taskUUID: string
  readonly secrets: TransferSecrets
  readonly password?: string
  readonly errorsInfo: TransferImportError[] = []
  private target?: string
  private created = 0
  private shownAt = 0

  constructor({ backgroundApi, taskUUID, secrets, password }: ImportRunOptions) {
    this.backgroundApi = backgroundApi
    this.taskUUID = taskUUID
    this.secrets = secrets
    this.password = password
  }

  /** Encoded. Asked for each time, so that none stays in memory behind the lock. */
  async getOwnPassword(): Promise<string> {
    return (await this.backgroundApi.servicePassword.promptPasswordVerify()).password
  }

  ensureNotCancelled(): void {
    if (!this.isCurrent()) throw new VudadTransferImportCancelledError()
  }

  private isCurrent = () => this.backgroundApi.serviceVudadTransfer.currentImportTaskUUID === this.taskUUID

  /** What fails stands in the list of errors, gives nothing, and the next step follows. */
  async attempt<Result>(
    step: Omit<TransferImportError, 'error'>,
    run: () => Promise<Result>,
  ): Promise<Result | undefined> {
    try {
      return await this.runAcrossLocks(run)
    } catch (error) {
      this.ensureNotCancelled()
      this.errorsInfo.push({
        ...step,
        error: errorHelpers.toPlainErrorObject(error).message || 'Unknown error',
      })
      return undefined
    }
  }

  /** The lock takes this phone's password away. What fails beneath it is done again once the user is back. */
  async runAcrossLocks<Result>(run: () => Promise<Result>): Promise<Result> {
    for (;;) {
      await whenUnlocked()
      this.ensureNotCancelled()
      try {
        return await run()
      } catch (error) {
        if (!(await appIsLockedAtom.get())) throw error
      }
    }
  }

  /** What is made next, and how many accounts were made since. */
  async updateImportProgress({ target, created = 0 }: { target?: (string | undefined)[]; created?: number }) {
    if (target) this.target = target.filter(Boolean).join('__')
    this.created += created
    if (!checkIsRecent(this.shownAt, PROGRESS_INTERVAL_MS)) await this.showProgress()
  }

  async showProgress(): Promise<void> {
    // What is shown may be the next import's.
    if (!this.isCurrent()) return
    const { created, target: importCurrentCreatingTarget } = this
    this.created = 0
    this.shownAt = Date.now()
    await vudadTransferAtom.set(({ importProgress, ...state }) => ({
      ...state,
      importProgress: importProgress && { ...importProgress, current: importProgress.current + created },
      importCurrentCreatingTarget,
    }))
  }
}
