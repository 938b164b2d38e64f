import { KelvraError, PasswordPromptDialogCancel } from '@shared/errors'
import { getTimeDurationMs, runAfter } from '@shared/helpers/timingHelpers'
import { ensureSensitiveTextEncoded } from '@secret/index'
import { passwordPromptPromiseTriggerAtom } from '@background/states/atoms'
import type { PasswordPromptTriggerData } from '@background/states/atoms'
import type { ServicePromise } from '../promise/ServicePromise'

export const passwordPromptTTL = getTimeDurationMs({ minute: 5 })

/** The one password dialog: opened by an atom that the screens watch, ended by its answer or after five minutes. */
export function createPasswordPrompt({ servicePromise }: { servicePromise: ServicePromise }) {
  let openId: number | undefined
  let endTimer: (() => void) | undefined

  const clearPasswordPromptTimeout = () => endTimer?.()

  /** A late answer to an earlier dialog leaves the one that is open now alone. */
  async function close(id: number): Promise<void> {
    if (id !== openId) return
    openId = undefined
    clearPasswordPromptTimeout()
    await passwordPromptPromiseTriggerAtom.set((state) => ({
      ...state,
      passwordPromptPromiseTriggerData: undefined,
    }))
  }

  async function reject({
    promiseId,
    message = 'rejectPasswordPromptDialog',
    error = new KelvraError(message),
  }: {
    promiseId: number
    message?: string
    error?: unknown
  }): Promise<void> {
    servicePromise.rejectCallback({ id: promiseId, error })
    await close(promiseId)
  }

  const cancel = (promiseId: number) => reject({ promiseId, error: new PasswordPromptDialogCancel() })

  return {
    clearPasswordPromptTimeout,
    reject,
    cancel,

    async show(triggerData: PasswordPromptTriggerData): Promise<void> {
      const { idNumber } = triggerData
      clearPasswordPromptTimeout()
      openId = idNumber
      endTimer = runAfter(passwordPromptTTL, () => void cancel(idNumber))
      await passwordPromptPromiseTriggerAtom.set((state) => ({
        ...state,
        passwordPromptPromiseTriggerData: triggerData,
      }))
    },

    async resolve(id: number, data: { password: string }): Promise<void> {
      // First of all: if this throws, the dialog stays open and its time goes on running out.
      ensureSensitiveTextEncoded(data.password)
      servicePromise.resolveCallback({ id, data })
      await close(id)
    },
  }
}
