export type PackageInstaller = {
  isSupported: () => Promise<boolean>
  install: (path: string) => Promise<void>
}
