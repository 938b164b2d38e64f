/*
 * Prepares a call that works with a single path: `init` checks the parameters against the
 * subclass's `rules`, then leaves the parsed path in `address_n` for `run` to use.
 */
import { UI_REQUEST, type DeviceMode } from '../../definitions/events'
import { validatePath } from '../helpers/paths'
import { BaseMethod } from './BaseMethod'
import { validateParams, type ParamRule } from './validateParams'

type SignParams = { path: string | number[] }

/** Signs, or proves, one thing with the key at a path. */
export abstract class SignMethod<Params extends SignParams, Result> extends BaseMethod<Params, Result> {
  /**
   * Empty until `init` has run.
   */
  address_n: number[] = []
  override allowDeviceMode: readonly DeviceMode[] = [UI_REQUEST.NOT_INITIALIZE]

  protected readonly minPathLength: number = 3
  protected readonly rules: readonly ParamRule[] = []

  init(): void {
    this.checkDeviceId = true
    // Comes before the path is read, so a call without `path` is told as a missing parameter.
    validateParams(this.payload, [{ name: 'path', required: true }, ...this.rules])
    this.address_n = validatePath(this.payload.path, this.minPathLength)
  }
}
