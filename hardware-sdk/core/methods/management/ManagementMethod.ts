/*
 * Gives methods about the device itself their common defaults: no wallet state, and leave to run
 * on a device without a seed. A subclass lists its parameter types, which init turns into rules,
 * and sends simple commands through order.
 */
import type { MessageName, MessageOf } from '../../../protocol/messageTable'
import { UI_REQUEST, type DeviceMode } from '../../definitions/events'
import { BaseMethod } from '../frame/BaseMethod'
import { validateParams, type ParamRule } from '../frame/validateParams'

const { NOT_INITIALIZE, SEEDLESS, BOOTLOADER } = UI_REQUEST

/**
 * For methods that must also run in the bootloader, which the default below leaves out.
 */
export const anyMode: readonly DeviceMode[] = [NOT_INITIALIZE, SEEDLESS, BOOTLOADER]

/** Is about the device, whatever wallet it has, and also when it has none. */
export abstract class ManagementMethod<Params extends object = object, Result = unknown> extends BaseMethod<
  Params,
  Result
> {
  override useDevicePassphraseState = false
  override allowDeviceMode: readonly DeviceMode[] = [NOT_INITIALIZE, SEEDLESS]
  protected readonly types: { readonly [Name in keyof Params]?: ParamRule['type'] } = {}

  /**
   * Must be called after construction, because a subclass's types are set only once this class's
   * constructor is done. Nothing is marked as required.
   */
  init(): void {
    const types = Object.entries<ParamRule['type']>(this.types)
    validateParams(
      this.payload,
      types.map(([name, type]) => ({ name, type })),
    )
  }

  /** For what the device only has to do. */
  protected async order<Name extends MessageName>(
    type: Name,
    fields?: MessageOf<Name>,
  ): Promise<MessageOf<'Success'>> {
    return (await this.typedCall(type, 'Success', fields)).message
  }
}
