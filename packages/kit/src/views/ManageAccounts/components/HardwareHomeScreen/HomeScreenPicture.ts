/** One that the user can choose for a device. */
export type HomeScreenPicture = {
  /** Unique within the page. */
  id: string
  name: string
  /** Nothing for the maker's own sign. */
  uri?: string
  resType: string
  isUserUpload?: boolean
  /** What the device gets. Missing where it's still to be made of the picture. */
  screenHex?: string
  nameHex?: string
  thumbnailHex?: string
  blurScreenHex?: string
}

export type HomeScreenCategory = { title: string; data: HomeScreenPicture[]; canUpload: boolean }
