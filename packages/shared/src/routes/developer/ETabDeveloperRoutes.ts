import { EGalleryRoutes, type GalleryParamList } from './EGalleryRoutes'

export enum ETabDeveloperRoutes {
  TabDeveloper = 'TabDeveloper',
  /** The gallery's list. As a template, since a bundler that sees one file at a time takes a bare name for a number. */
  ComponentsGallery = `${EGalleryRoutes.Components}`,
  DevHome = 'DevHome',
  DevHomeStack1 = 'DevHomeStack1',
  DevHomeStack2 = 'DevHomeStack2',
  SignatureRecord = 'SignatureRecord',
}

export type TabDeveloperParamList = GalleryParamList & {
  [ETabDeveloperRoutes.TabDeveloper]: undefined
  [ETabDeveloperRoutes.ComponentsGallery]: undefined
  [ETabDeveloperRoutes.DevHome]: undefined
  [ETabDeveloperRoutes.DevHomeStack1]: { a: string; b: string }
  [ETabDeveloperRoutes.DevHomeStack2]: undefined
  [ETabDeveloperRoutes.SignatureRecord]: undefined
}
