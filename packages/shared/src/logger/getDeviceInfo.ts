/*
 * Puts facts about the device, its screens and the build into one text of names and values. A
 * missing fact becomes an empty text or 0, so its name still appears.
 */
import { platform } from '@platform/index'
import { CacheResult } from '@shared/dualScreen/dualScreen'
import { platformEnv } from '@shared/platformEnv/platformEnv'

/** The phone and the build in one line, for whoever reads the log. */
export function getDeviceInfo(): string {
  // Everything is read at the call, so isSpanning tells the state of that moment. Several
  // architectures are joined by commas, too, just like the parts of the line.
  const { facts, build } = platform.device
  return [
    `Device: ${facts.manufacturer ?? ''} ${facts.modelName ?? ''}`,
    `System: ${facts.osName ?? ''} ${facts.osVersion ?? ''}`,
    `isDevice: ${facts.isPhysical ? 1 : 0}`,
    `deviceType: ${facts.type ?? ''}`,
    `isDualScreenDevice: ${CacheResult.isDualScreenDevice ? 1 : 0}`,
    `isSpanning: ${CacheResult.isSpanning ? 1 : 0}`,
    `arch: ${facts.cpuArchitectures.join(',')}`,
    `Version Hash: ${build.commitHash}`,
    `Memory: ${facts.totalMemory ?? 0}`,
    `appPlatform: ${platformEnv.appPlatform}`,
    `appChannel: ${platformEnv.appChannel}`,
    `buildNumber: ${platformEnv.buildNumber}`,
    `version: ${platformEnv.version}`,
  ].join(',')
}
