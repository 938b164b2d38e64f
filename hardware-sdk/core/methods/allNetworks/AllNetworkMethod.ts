/*
 * Answers questions about accounts of several networks by running the methods of those networks on
 * one device. A subclass hands groups of items to answerItems, which has ask build and run a
 * single method for them and joins each reply to its item by position. If a group fails in a way
 * that the device survives, its items are asked again singly, and an item's failure becomes its
 * answer. Other errors end the whole call.
 */
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import type { HardwareErrorPayload } from '@shared/errors/HardwareErrorPayload'
import { IFRAME, UI_REQUEST } from '../../definitions/events'
import { HardwareError, toErrorPayload, TypedError } from '../../definitions/HardwareError'
import { BaseMethod } from '../frame/BaseMethod'
import { handleSkippableHardwareError } from '../frame/handleSkippableHardwareError'
import { preCheckDeviceSupport } from '../frame/preCheckDeviceSupport'
import { validateParams } from '../frame/validateParams'
import { accountQuestions, type AccountItem } from './accountQuestions'

/** What was asked, with what the device says to it. */
export type AccountAnswer = AccountItem &
  ({ success: true; payload: Record<string, unknown> } | { success: false; payload: HardwareErrorPayload })

/** After these, the device still answers for other accounts. Whatever else happens ends the call. */
const ownFailures: readonly HardwareErrorCode[] = [
  HardwareErrorCode.RuntimeError,
  HardwareErrorCode.CallMethodError,
  HardwareErrorCode.CallMethodInvalidParameter,
  HardwareErrorCode.CallMethodNeedUpgradeFirmware,
  HardwareErrorCode.DeviceNotSupportMethod,
  HardwareErrorCode.ResponseUnexpectTypeError,
  HardwareErrorCode.ForbiddenKeyPath,
]

/** For accounts of several networks. One may fail alone. */
export abstract class AllNetworkMethod<Options extends object = object> extends BaseMethod<
  { bundle: AccountItem[] } & Options,
  AccountAnswer[]
> {
  init(): void {
    this.checkDeviceId = true
    // The mode is added to those already allowed, not put in their place.
    this.allowDeviceMode = [...this.allowDeviceMode, UI_REQUEST.NOT_INITIALIZE]
    validateParams(this.payload, [{ name: 'bundle', type: 'array', required: true }])
    // One Cardano account is enough to set this for the whole call.
    this.deriveCardano = this.payload.bundle.some(({ network }) => network === 'ada')
  }

  protected tellProgress(done: number): void {
    const { length } = this.payload.bundle
    // With 1 of 3 done this gives 33, with 2 of 3 it gives 67. An empty bundle gives NaN, but
    // nothing is posted for fewer than two items.
    const progress = Math.round((done / length) * 100)
    if (length > 1) this.postMessage({ type: UI_REQUEST.DEVICE_PROGRESS, payload: { progress } })
  }

  /** All by one method. Where they fail together, each is asked alone: one must not take the others with it. */
  protected async answerItems(items: AccountItem[]): Promise<AccountAnswer[]> {
    try {
      const told = await this.ask(items)
      // Replies are matched by position, so the method has to answer in the order of its bundle.
      return items.map((item, at) => ({ ...item, success: true, payload: { ...told[at] } }))
    } catch (error) {
      const failure =
        handleSkippableHardwareError(error, this.device, this) ??
        TypedError(error instanceof Error ? error : String(error))
      const [item, ...others] = items
      // With an empty list there is no item to pin the failure on, so it is thrown.
      if (!item || !ownFailures.includes(failure.errorCode)) throw failure
      // A single item ends the recursion, its error now being its answer.
      if (others.length === 0) return [{ ...item, success: false, payload: toErrorPayload(failure, this) }]
      const answers: AccountAnswer[] = []
      // If the second of three items is bad, one joint call is followed by three single ones,
      // giving success, failure, success. An error outside ownFailures still leaves this loop and
      // drops the answers gathered in it.
      for (const one of items) answers.push(...(await this.answerItems([one])))
      return answers
    }
  }

  private async ask(items: AccountItem[]): Promise<object[]> {
    const questions = items.map((item) => accountQuestions[item.network]?.(item))
    // The first item decides the method for all, so callers must pass only items that share one.
    const Method = questions[0]?.Method
    if (!Method) {
      const text = `Unknown network: ${items[0]?.network}`
      throw new HardwareError(HardwareErrorCode.CallMethodInvalidParameter, text)
    }
    // The params made for the network are spread last and win over fields of the same name in the
    // item.
    const bundle = items.map((item, at) => ({ ...item, ...questions[at]?.params }))
    // The inner method keeps the outer response id and options, but its bundle holds only these
    // items.
    const method = new Method({
      id: this.responseID,
      type: IFRAME.CALL,
      payload: { ...this.payload, bundle },
    })
    method.init()
    preCheckDeviceSupport(this.device, method)
    // The device and the message channel are lent to the inner method before run, so that it talks
    // to the same device and its messages go out the same way.
    method.device = this.device
    method.postMessage = this.postMessage
    // A method may return one answer or a list; flat makes a list of both, so one answer ends up
    // at position 0.
    return [await method.run()].flat()
  }
}
