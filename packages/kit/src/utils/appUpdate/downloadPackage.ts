import { platform } from '@platform/index'
import { KelvraLocalError } from '@shared/errors'

/** Fetches the package of a new version. The file has no name where the system takes none. */
export async function downloadPackage({
  downloadUrl: url,
  latestVersion,
}: {
  downloadUrl?: string
  latestVersion?: string
}): Promise<{ downloadedFile: string }> {
  const { files, packageInstaller } = platform
  if (!(await packageInstaller.isSupported())) return { downloadedFile: '' }
  const folder = `${files.cacheFolder}/packages`
  await files.makeFolder(folder)
  if (!url?.startsWith('https://') || !latestVersion)
    throw new KelvraLocalError('Invalid version or downloadUrl')
  // The version comes from the server, and must not lead out of the folder.
  const path = `${folder}/${encodeURIComponent(latestVersion)}.apk`
  await packageInstaller.download({ url, path, title: 'Downloading' })
  return { downloadedFile: path }
}
