/** A frame of a film is read without being drawn first, which takes most of the time. */
export type CodePicture = VideoFrame | ImageBitmap

/** What the worker is asked. It answers the text through the port that comes along. */
export type CodeRequest = {
  picture: CodePicture
  /** Taken with care, and worth a longer look. */
  isPhoto: boolean
}
