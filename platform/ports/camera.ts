/** Why it shows nothing: the user or the browser doesn't allow it, there is none, or it is taken. */
export type CameraProblem = 'refused' | 'absent' | 'taken'

/** Another window of this machine can stand in for what the camera would see. */
export type CameraSource = 'camera' | 'window'

export type Camera = {
  canSeeWindows: boolean
  /** A device that shows codes, in another window. Missing where there is none. */
  openSimulatedDevice?: () => void
  /** Whether it can be opened without a question to the user. */
  isAllowed: () => Promise<boolean>
  /**
   * Plays what the back camera sees in a view, and tells each QR code in it, the same one again and again. Until the
   * returned function is called: the camera is off then.
   */
  scan: (args: {
    source?: CameraSource
    view: HTMLVideoElement
    /** It shows something. */
    onOpen?: () => void
    onCode: (text: string) => void
    onProblem: (problem: CameraProblem) => void
  }) => () => void
  /** The text of the first code in a picture, if there is one. */
  readPicture: (picture: Blob) => Promise<string | undefined>
}
