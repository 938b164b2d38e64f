import type { MessageOf } from '../../../protocol/messageTable'
import type { VersionRanges } from '../../facts/capabilityRules'
import { ManagementMethod } from './ManagementMethod'

type Success = MessageOf<'Success'>

const rebootsFrom: VersionRanges = { tarnel: { min: '2.1.11' }, zelk: { min: '2.1.11' } }

export class DeviceRebootToBootloader extends ManagementMethod<object, Success> {
  override skipForceUpdateCheck = true
  override getVersionRange = () => rebootsFrom
  run = () => this.order('RebootToBootloader')
}

export class DeviceRebootToBoardloader extends ManagementMethod<object, Success> {
  override skipForceUpdateCheck = true
  override getVersionRange = () => rebootsFrom
  run = () => this.order('DravoOutMessageSE')
}

export class DeviceUpdateReboot extends ManagementMethod<object, Success> {
  override skipForceUpdateCheck = true
  run = () => this.order('DeviceBackToBoot')
}

export class DeviceBackup extends ManagementMethod<object, Success> {
  run = () => this.order('BackupDevice')
}

export class DeviceWipe extends ManagementMethod<object, Success> {
  run = () => this.order('WipeDevice')
}

export class DeviceLock extends ManagementMethod<object, Success> {
  run = () => this.order('LockDevice')
}

export class DeviceCancel extends ManagementMethod<object, Success> {
  run = () => this.order('Cancel')
}

export class DeviceChangePin extends ManagementMethod<{ remove?: boolean }, Success> {
  protected override readonly types = { remove: 'boolean' } as const
  run = () => this.order('ChangePin', { remove: this.payload.remove })
}

export class DeviceFlags extends ManagementMethod<{ flags: number }, Success> {
  protected override readonly types = { flags: 'number' } as const
  run = () => this.order('ApplyFlags', { flags: this.payload.flags })
}

export class SetU2FCounter extends ManagementMethod<{ u2f_counter: number }, Success> {
  run = () => this.order('SetU2FCounter', { u2f_counter: this.payload.u2f_counter })
}

export class GetNextU2FCounter extends ManagementMethod<object, MessageOf<'NextU2FCounter'>> {
  run = async () => (await this.typedCall('GetNextU2FCounter', 'NextU2FCounter')).message
}
