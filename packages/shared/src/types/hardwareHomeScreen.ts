/** A picture for a device's home screen, as the maker's server offers it. */
export type HardwareHomeScreen = {
  id: string
  wallpaperType: string
  resType: string
  url?: string
  /** What the device gets: the picture itself, or its name there. */
  screenHex?: string
  nameHex?: string
}
