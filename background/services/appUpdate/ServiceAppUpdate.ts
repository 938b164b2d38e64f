/*
 * Leads an app update through its states, which live in one persisted record. A check first closes
 * an update that has just been installed, then decides whether to ask the server, and merges the
 * offer into the record unless a running or finished download holds it. The step methods write the
 * status that a screen reports, or the failed status of that step with a text for the user. Their
 * order rests with the caller. Two timers live beside the record, in memory: one for the next
 * check, one that ends a download nobody reports on.
 */
import { EAppUpdateStatus, EUpdateStrategy } from '@shared/enums/appUpdate'
import { checkIsRecent } from '@shared/helpers/checkIsRecent'
import { isFirstLaunchAfterUpdated } from '@shared/helpers/isFirstLaunchAfterUpdated'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import type { UpdateOffer } from '@shared/types/updateOffer'
import { appUpdatePersistAtom } from '@background/states/atoms'
import type { AppUpdateDownload, AppUpdateInfo } from '@background/states/atoms'
import { backgroundMethod } from '../../api/backgroundMethod'
import { runAndLogFailure } from '../../api/runAndLogFailure'
import { ServiceBase } from '../../api/ServiceBase'
import { mergeUpdateOffer } from './mergeUpdateOffer'
import { readUpdateOffer } from './readUpdateOffer'
import { updateFailureTexts } from './updateFailureTexts'

/**
 * `setTimeout` returns a number in browsers and an object in Node, and this fits both.
 */
type Timer = ReturnType<typeof setTimeout>
type Failure = { message?: string }
/**
 * A step named here needs a status with the same name and `Failed` at its end, since `fail` builds
 * the key from it.
 */
type FailedStep = keyof typeof updateFailureTexts

const HOUR = getTimeDurationMs({ hour: 1 })
/**
 * Serves twice: as the limit for a download, and as the most that chance adds to the hour between
 * checks.
 */
const HALF_HOUR = getTimeDurationMs({ minute: 30 })

/**
 * The class has methods with some of these names. Those are reached through `this`, so a bare
 * `downloadPackage` is the status.
 */
const { downloadPackage, downloadASC, verifyASC, verifyPackage, ready, done } = EAppUpdateStatus

/**
 * Failed, incomplete and manual-install states don't count as running, so the next offer may
 * replace them.
 */
const isRunning = ({ status }: AppUpdateInfo) =>
  [downloadPackage, downloadASC, verifyASC, verifyPackage].includes(status)

/** A newer offer must not change what is being downloaded or checked, or waits to be installed. */
const keepsOffer = (record: AppUpdateInfo) => isRunning(record) || record.status === ready

/** Keeps the record of the newest version and of the way to it. Screens download and verify, and report here. */
export class ServiceAppUpdate extends ServiceBase {
  /** The first check of each run asks the server. */
  private isFirstCheck = true
  private checkTimer: Timer | undefined
  /**
   * Stopped by a result, a failure or a reset. Left running, it would later write a failed
   * download over whatever the record says by then.
   */
  private downloadGuard: Timer | undefined

  private readonly fetchChangeLog = memoize(
    async (): Promise<string | undefined> => {
      // The raw call hands over the envelope, so an answer with a code other than 0 becomes no
      // change log.
      const { envelope } = await this.backgroundApi.callServerRaw('fetchVersionInfo', {})
      return envelope.code === 0 ? envelope.data?.changeLog : undefined
    },
    { maxAge: getTimeDurationMs({ minute: 5 }) },
  )

  /** At start-up. Never rejects. */
  async init(): Promise<void> {
    // Nobody goes on with a step that the end of the app cut off, and while it seems to run no check is made.
    const errorText = updateFailureTexts.downloadPackage({})
    // Whichever step was cut off, the record goes back to a failed download: one that stopped at
    // `verifyASC` has to be downloaded again, too.
    await runAndLogFailure('A broken off update could not be ended', () =>
      appUpdatePersistAtom.set((record) =>
        isRunning(record) ? { ...record, status: EAppUpdateStatus.downloadPackageFailed, errorText } : record,
      ),
    )
  }

  async fetchConfig(): Promise<UpdateOffer> {
    return readUpdateOffer(await this.backgroundApi.callServer('fetchAppUpdate', {}))
  }

  /** Nothing when there is none for this version. */
  @backgroundMethod()
  fetchAppChangeLog(): Promise<string | undefined> {
    return this.fetchChangeLog()
  }

  @backgroundMethod()
  async fetchAppUpdateInfo(forceUpdate = false): Promise<AppUpdateInfo> {
    const { appUpdate } = defaultLogger.app
    // Has to come before the question whether a check is needed: a record still at `ready` after
    // the installation would hold off new offers.
    await this.refreshUpdateStatus()
    const isNeeded = await this.isNeedSyncAppUpdateInfo(forceUpdate)
    appUpdate.isNeedSyncAppUpdateInfo(isNeeded)
    if (!isNeeded) return this.getUpdateInfo()

    const offer = await this.fetchConfig()
    appUpdate.fetchConfig(offer)
    // The user may have started the download while the server was asked.
    if (offer.version || offer.jsBundleVersion) {
      // The record is looked at again inside the setter, so the decision and the write concern the
      // same state.
      await appUpdatePersistAtom.set((record) =>
        keepsOffer(record) ? record : mergeUpdateOffer({ record, offer }),
      )
    } else if (!keepsOffer(await this.getUpdateInfo())) {
      // An empty offer also clears what an earlier attempt left behind, such as a failed status
      // and its text.
      await this.reset()
    }
    return this.getUpdateInfo()
  }

  /**
   * More than a question: it cancels the planned check, uses up the first one and may plan the
   * next. A call that is held off, first or forced plans none.
   */
  async isNeedSyncAppUpdateInfo(forceUpdate = false): Promise<boolean> {
    const record = await this.getUpdateInfo()
    clearTimeout(this.checkTimer)
    if (keepsOffer(record)) return false
    if (this.isFirstCheck) {
      this.isFirstCheck = false
      return true
    }
    if (forceUpdate) return true
    const checkAgain = () =>
      runAndLogFailure('Updates could not be looked for', () => this.fetchAppUpdateInfo())
    // The wait is between 60 and 90 minutes, for instance 75 when the random number is 0.5, so
    // that apps started together don't ask together. A failure is logged, as nobody awaits this
    // call.
    this.checkTimer = setTimeout(() => void checkAgain(), HOUR + Math.random() * HALF_HOUR)
    // An `updateAt` of 0, as a reset or a finished update leaves it, counts as long ago, so a
    // check is due.
    return !checkIsRecent(record.updateAt, HOUR)
  }

  /** On the first start of the new version, the update is over. */
  @backgroundMethod()
  async refreshUpdateStatus(): Promise<void> {
    // Drops the bundle, the download and the error of the finished update, while other fields such
    // as `latestVersion` stay. Without a new version the same record is returned.
    await appUpdatePersistAtom.set((record) =>
      isFirstLaunchAfterUpdated(record)
        ? {
            ...record,
            updateAt: 0,
            updateStrategy: EUpdateStrategy.manual,
            status: done,
            errorText: undefined,
            jsBundleVersion: undefined,
            jsBundle: undefined,
            downloadedEvent: undefined,
          }
        : record,
    )
  }

  @backgroundMethod()
  getUpdateInfo(): Promise<AppUpdateInfo> {
    return appUpdatePersistAtom.get()
  }

  @backgroundMethod()
  async getUpdateStatus(): Promise<EAppUpdateStatus> {
    return (await this.getUpdateInfo()).status
  }

  /** The screen calls it and then downloads. A download without a result in half an hour has failed. */
  @backgroundMethod()
  async downloadPackage(): Promise<void> {
    // A second call starts the half hour afresh, instead of leaving an older guard to end the new
    // download.
    clearTimeout(this.downloadGuard)
    const message = ETranslations.update_download_timed_out_check_connection
    this.downloadGuard = setTimeout(() => void this.downloadPackageFailed({ message }), HALF_HOUR)
    // The former download is forgotten at once, or `getDownloadEvent` would hand out an old
    // package while the new one is on its way.
    await this.change({ status: downloadPackage, downloadedEvent: undefined })
  }

  @backgroundMethod()
  async getDownloadEvent(): Promise<AppUpdateDownload | undefined> {
    return (await this.getUpdateInfo()).downloadedEvent
  }

  @backgroundMethod()
  async updateDownloadedEvent(downloadedEvent: AppUpdateDownload): Promise<void> {
    // The guard stops here and not at the later steps, so the result has to be reported before
    // them. The status remains `downloadPackage` until the next step.
    clearTimeout(this.downloadGuard)
    await this.change({ downloadedEvent })
  }

  @backgroundMethod()
  async downloadPackageFailed(failure: Failure): Promise<void> {
    clearTimeout(this.downloadGuard)
    await this.fail('downloadPackage', failure)
  }

  @backgroundMethod()
  async downloadASC(): Promise<void> {
    await this.change({ status: downloadASC })
  }

  @backgroundMethod()
  async downloadASCFailed(failure: Failure): Promise<void> {
    await this.fail('downloadASC', failure)
  }

  @backgroundMethod()
  async verifyASC(): Promise<void> {
    await this.change({ status: verifyASC })
  }

  @backgroundMethod()
  async verifyASCFailed(failure: Failure): Promise<void> {
    await this.fail('verifyASC', failure)
  }

  @backgroundMethod()
  async verifyPackage(): Promise<void> {
    await this.change({ status: verifyPackage })
  }

  @backgroundMethod()
  async verifyPackageFailed(failure: Failure): Promise<void> {
    await this.fail('verifyPackage', failure)
  }

  @backgroundMethod()
  async readyToInstall(): Promise<void> {
    await this.change({ status: ready })
  }

  /** Back to the running version and no update. */
  @backgroundMethod()
  async reset(): Promise<void> {
    clearTimeout(this.checkTimer)
    clearTimeout(this.downloadGuard)
    // Replaces the whole record instead of merging, so fields that aren't listed, such as
    // `errorText` and `downloadedEvent`, are gone.
    await appUpdatePersistAtom.set({
      latestVersion: platformEnv.version,
      jsBundleVersion: platformEnv.bundleVersion,
      updateStrategy: EUpdateStrategy.manual,
      updateAt: 0,
      summary: '',
      status: done,
    })
  }

  @backgroundMethod()
  async resetToInComplete(): Promise<void> {
    await this.change({ status: EAppUpdateStatus.updateIncomplete })
  }

  @backgroundMethod()
  async resetToManualInstall(): Promise<void> {
    await this.change({ status: EAppUpdateStatus.manualInstall })
  }

  /** The next check and the next look at the change log ask the server. */
  async clearCache(): Promise<void> {
    this.isFirstCheck = true
    this.fetchChangeLog.clear()
  }

  /**
   * Merges into the record as it is at the time of writing, so steps don't overwrite each other's
   * fields. A field given as undefined clears the old value.
   */
  private async change(fields: Partial<AppUpdateInfo>): Promise<void> {
    await appUpdatePersistAtom.set((record) => ({ ...record, ...fields }))
  }

  /**
   * For the step `verifyASC` the status is `verifyASCFailed`. The log gets the original message if
   * there is one, the record gets the text for the user, and status and text go in one write, so
   * no screen sees one without the other.
   */
  private async fail(step: FailedStep, failure: Failure): Promise<void> {
    const errorText = updateFailureTexts[step](failure)
    defaultLogger.app.error.log(failure.message || errorText)
    await this.change({ status: EAppUpdateStatus[`${step}Failed`], errorText })
  }
}
