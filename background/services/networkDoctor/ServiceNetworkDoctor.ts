import { networkDoctorStateAtom } from '@background/states/atoms'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import { readFailure } from './readFailure'
import { runNetworkDoctor } from './runNetworkDoctor'

/** Runs diagnoses for the user. Screens follow them through `networkDoctorStateAtom`. */
export class ServiceNetworkDoctor extends ServiceBase {
  private isRunning = false

  /** Does nothing while a diagnosis is running. Ends with it, and never rejects. */
  @backgroundMethod()
  async runNetworkDiagnostics(): Promise<void> {
    if (this.isRunning) return
    this.isRunning = true
    try {
      await networkDoctorStateAtom.set({ status: 'running', progress: null, result: null, error: null })
      const result = await runNetworkDoctor({
        onProgress: (progress) => void networkDoctorStateAtom.set((state) => ({ ...state, progress })),
      })
      await networkDoctorStateAtom.set((state) => ({ ...state, status: 'completed', result }))
      // The app may still think that it is offline.
      if (result.results.healthCheck.success) appEventBus.emit(EAppEventBusNames.RefreshNetInfo)
    } catch (error) {
      const { error: message } = readFailure(error)
      await networkDoctorStateAtom.set((state) => ({ ...state, status: 'failed', error: { message } }))
    } finally {
      this.isRunning = false
    }
  }

  /** A result that was seen, or is outdated, waits for nobody. It stays for the page that shows it. */
  @backgroundMethod()
  async settleNetworkDiagnostics(): Promise<void> {
    await networkDoctorStateAtom.set((state) =>
      state.status === 'running' ? state : { ...state, status: 'idle' },
    )
  }
}
