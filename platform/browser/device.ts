/*
 * Describes the device by what the browser's user agent tells. Two tables of patterns are searched
 * for the system and the browser, and the first match wins, so their order matters. The facts are
 * read once, when the device is created; the window's size is measured at each call.
 */
import { appBuild } from '../common/appBuild'
import type { Device, DeviceFacts } from '../ports/device'

/**
 * Agents of Android also name Linux, so it has to come before it. "iPhone OS 17_2" gives iOS with
 * version 17.2, and Linux gives no version, as its pattern has no group.
 */
const systems: [name: string, version: RegExp][] = [
  ['Android', /Android ([\d.]+)/],
  ['iOS', /(?:iPhone|iPad).* OS ([\d_]+)/],
  ['Windows', /Windows NT ([\d.]+)/],
  ['macOS', /Mac OS X ([\d._]+)/],
  ['Linux', /Linux/],
]
/**
 * Edge also names Chrome, and both also name Safari.
 */
const browsers: [name: string, version: RegExp][] = [
  ['Edge', /Edg\w*\/(\d+)/],
  ['Firefox', /Firefox\/(\d+)/],
  ['Chrome', /Chrome\/(\d+)/],
  ['Safari', /Version\/(\d+).* Safari/],
]

function find({ table, agent }: { table: [name: string, version: RegExp][]; agent: string }) {
  for (const [name, version] of table) {
    const match = version.exec(agent)
    if (match) return { name, version: match[1]?.replaceAll('_', '.') }
  }
  return undefined
}

/** A page can't see the device itself, so it is described by the browser that it runs in. */
function describeBrowser(agent: string): DeviceFacts {
  const system = find({ table: systems, agent })
  const browser = find({ table: browsers, agent })
  const modelName = browser && `${browser.name} ${browser.version}`
  return {
    type: /iPad|Tablet/.test(agent) ? 'tablet' : /Mobi/.test(agent) ? 'phone' : 'desktop',
    name: modelName && system ? `${modelName} on ${system.name}` : modelName,
    manufacturer: undefined,
    brand: undefined,
    modelName,
    modelId: undefined,
    osName: system?.name,
    osVersion: system?.version,
    cpuArchitectures: [],
    totalMemory: undefined,
    isPhysical: false,
  }
}

export function createDevice(): Device {
  return {
    facts: describeBrowser(navigator.userAgent),
    build: appBuild,
    windowSize: () => ({ width: window.innerWidth, height: window.innerHeight }),
  }
}
