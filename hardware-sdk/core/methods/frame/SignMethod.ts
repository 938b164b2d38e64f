import { UI_REQUEST } from '../../definitions/events'
import { validatePath } from '../helpers/paths'
import { BaseMethod } from './BaseMethod'
import { validateParams, type ParamRule } from './validateParams'

type SignParams = { path: string | number[] }

/** Signs, or proves, one thing with the key at a path. */
export abstract class SignMethod<Params extends SignParams, Result> extends BaseMethod<Params, Result> {
  address_n: number[] = []

  protected readonly minPathLength: number = 3
  protected readonly rules: readonly ParamRule[] = []

  init(): void {
    this.checkDeviceId = true
    this.allowDeviceMode = [...this.allowDeviceMode, UI_REQUEST.NOT_INITIALIZE]
    validateParams(this.payload, [{ name: 'path', required: true }, ...this.rules])
    this.address_n = validatePath(this.payload.path, this.minPathLength)
  }
}
