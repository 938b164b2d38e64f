/** What the worker is asked. It answers the text through the port that comes along. */
export type CodeRequest = {
  picture: ImageBitmap
  /** Taken with care, and worth a longer look. */
  isPhoto: boolean
}
