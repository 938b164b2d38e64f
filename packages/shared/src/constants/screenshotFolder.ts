import { platform } from '@platform/index'

/** Pictures of the browser's tabs. */
export const SCREENSHOT_FOLDER = `${platform.files.documentFolder}/discovery/screenshot`
