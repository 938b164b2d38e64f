/*
 * Names the developer tab's screens and types their parameters. The gallery's own list is
 * intersected in, so its pages can be opened from within this tab too.
 */
import type { GalleryParamList } from './EGalleryRoutes'

export enum ETabDeveloperRoutes {
  TabDeveloper = 'TabDeveloper',
  /** The gallery's list. */
  ComponentsGallery = 'Components',
  DevHome = 'DevHome',
  DevHomeStack1 = 'DevHomeStack1',
  DevHomeStack2 = 'DevHomeStack2',
  SignatureRecord = 'SignatureRecord',
}

export type TabDeveloperParamList = GalleryParamList & {
  [ETabDeveloperRoutes.TabDeveloper]: undefined
  [ETabDeveloperRoutes.ComponentsGallery]: undefined
  [ETabDeveloperRoutes.DevHome]: undefined
  /**
   * Of the screens listed here, only this one can't be opened bare.
   */
  [ETabDeveloperRoutes.DevHomeStack1]: { a: string; b: string }
  [ETabDeveloperRoutes.DevHomeStack2]: undefined
  [ETabDeveloperRoutes.SignatureRecord]: undefined
}
