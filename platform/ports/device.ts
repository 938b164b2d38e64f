/** A missing field is one that the system doesn't tell. */
export type DeviceFacts = {
  type: 'phone' | 'tablet' | 'desktop' | 'tv' | undefined
  name: string | undefined
  manufacturer: string | undefined
  brand: string | undefined
  modelName: string | undefined
  modelId: string | undefined
  osName: string | undefined
  osVersion: string | undefined
  cpuArchitectures: readonly string[]
  /** In bytes. */
  totalMemory: number | undefined
  /** False in an emulator or a browser. */
  isPhysical: boolean
}

export type AppBuild = { version: string; buildNumber: string; commitHash: string }

export type Device = {
  facts: DeviceFacts
  build: AppBuild
  /** In layout units. */
  windowSize: () => { width: number; height: number }
}
