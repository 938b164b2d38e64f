const semanticVersion =
  /^(0|[1-9]\d*)(\.(0|[1-9]\d*)){2}(-((0|[1-9]\d*|\d*[a-z-][\da-z-]*)(\.(0|[1-9]\d*|\d*[a-z-][\da-z-]*))*))?(\+[\da-z-]+(\.[\da-z-]+)*)?$/i

/** Devices that don't know their version report 0.0.0. */
export const isShownVersion = (version: string): boolean =>
  semanticVersion.test(version) && version.split('+')[0] !== '0.0.0'
