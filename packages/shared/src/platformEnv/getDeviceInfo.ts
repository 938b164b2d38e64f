import { platform } from '@platform/index'

/** The phone as diagnostics want it: what the system doesn't tell is an empty text. */
export async function getDeviceInfo() {
  const { facts, windowSize } = platform.device
  const { width, height } = windowSize()
  return {
    // A page gets no id of the device it runs on.
    deviceId: '',
    arch: facts.cpuArchitectures.join(','),
    manufacturer: facts.manufacturer ?? '',
    model: facts.modelName ?? '',
    os: facts.osName ?? '',
    osVersion: facts.osVersion ?? '',
    screenHeight: height,
    screenWidth: width,
  }
}
