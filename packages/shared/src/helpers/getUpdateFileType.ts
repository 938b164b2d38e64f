import { EUpdateFileType } from '@shared/enums/appUpdate'
import { gtVersion } from './gtVersion'

/** A new app brings its own scripts, so a script bundle is taken only for the app that runs. */
export function getUpdateFileType({
  latestVersion,
  jsBundleVersion,
}: {
  latestVersion?: string
  jsBundleVersion?: string
}): EUpdateFileType {
  return jsBundleVersion && !gtVersion(latestVersion, undefined)
    ? EUpdateFileType.jsBundle
    : EUpdateFileType.appPackage
}
