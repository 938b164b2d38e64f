import type { AnyMessage, MessageName } from '@hardware-sdk/protocol/messageTable'
import { DeviceFailure, type DeviceHandlers, type DeviceSide } from './DeviceSide'

/** What the device answers in the end; what it doesn't know fails as on old firmware. */
export async function runHandler<Name extends MessageName, Device extends DeviceSide>({
  handlers,
  request: { type, message },
  device,
}: {
  handlers: DeviceHandlers<Device>
  request: AnyMessage<Name>
  device: Device
}): Promise<AnyMessage> {
  const handler = handlers[type]
  if (!handler) throw new DeviceFailure('Failure_UnexpectedMessage', 'Unknown message')
  return handler(message, device)
}
