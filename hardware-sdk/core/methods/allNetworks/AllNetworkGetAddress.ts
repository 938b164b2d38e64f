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

const getMethod = (item: AccountItem) => accountQuestions[item.network]?.(item).Method

/** Accounts of several networks, in the order of the bundle. One may fail alone. */
export class AllNetworkGetAddress<Options extends object = object> extends BaseMethod<
  { bundle: AccountItem[] } & Options,
  AccountAnswer[]
> {
  init(): void {
    this.checkDeviceId = true
    this.allowDeviceMode = [...this.allowDeviceMode, UI_REQUEST.NOT_INITIALIZE]
    validateParams(this.payload, [{ name: 'bundle', type: 'array', required: true }])
    this.deriveCardano = this.payload.bundle.some(({ network }) => network === 'ada')
  }

  async run(): Promise<AccountAnswer[]> {
    const { bundle } = this.payload
    const answers = new Map<AccountItem, AccountAnswer>()
    for (const Method of new Set(bundle.map(getMethod))) {
      const items = bundle.filter((item) => getMethod(item) === Method)
      const told = await this.answerItems(items)
      items.forEach((item, at) => told[at] && answers.set(item, told[at]))
      this.tellProgress(answers.size)
    }
    return bundle.flatMap((item) => answers.get(item) ?? [])
  }

  protected tellProgress(done: number): void {
    const { length } = this.payload.bundle
    const progress = Math.round((done / length) * 100)
    if (length > 1) this.postMessage({ type: UI_REQUEST.DEVICE_PROGRESS, payload: { progress } })
  }

  /** All by one method. Where they fail together, each is asked alone: one must not take the others with it. */
  protected async answerItems(items: AccountItem[]): Promise<AccountAnswer[]> {
    try {
      const told = await this.ask(items)
      return items.map((item, at) => ({ ...item, success: true, payload: { ...told[at] } }))
    } catch (error) {
      const failure =
        handleSkippableHardwareError(error, this.device, this) ??
        TypedError(error instanceof Error ? error : String(error))
      const [item, ...others] = items
      if (!item || !ownFailures.includes(failure.errorCode)) throw failure
      if (others.length === 0) return [{ ...item, success: false, payload: toErrorPayload(failure, this) }]
      const answers: AccountAnswer[] = []
      for (const one of items) answers.push(...(await this.answerItems([one])))
      return answers
    }
  }

  private async ask(items: AccountItem[]): Promise<object[]> {
    const questions = items.map((item) => accountQuestions[item.network]?.(item))
    const Method = questions[0]?.Method
    if (!Method) {
      const text = `Unknown network: ${items[0]?.network}`
      throw new HardwareError(HardwareErrorCode.CallMethodInvalidParameter, text)
    }
    const bundle = items.map((item, at) => ({ ...item, ...questions[at]?.params }))
    const method = new Method({
      id: this.responseID,
      type: IFRAME.CALL,
      payload: { ...this.payload, bundle },
    })
    method.init()
    preCheckDeviceSupport(this.device, method)
    method.device = this.device
    method.postMessage = this.postMessage
    return [await method.run()].flat()
  }
}

type Listeners = {
  onLoopItemResponse?: (answer: AccountAnswer) => void
  onAllItemsResponse?: (answers: AccountAnswer[] | undefined, error?: HardwareErrorPayload) => void
}

/** One account after the other, each told as soon as it is there. */
export class AllNetworkGetAddressByLoop extends AllNetworkGetAddress<Listeners> {
  override async run(): Promise<AccountAnswer[]> {
    const { bundle, onLoopItemResponse, onAllItemsResponse } = this.payload
    const answers: AccountAnswer[] = []
    try {
      for (const item of bundle) {
        const told = await this.answerItems([item])
        answers.push(...told)
        told.forEach((answer) => onLoopItemResponse?.(answer))
        this.tellProgress(answers.length)
      }
    } catch (error) {
      const failure = TypedError(error instanceof Error ? error : String(error))
      onAllItemsResponse?.(undefined, toErrorPayload(failure, this))
      throw failure
    }
    onAllItemsResponse?.(answers)
    return answers
  }
}
