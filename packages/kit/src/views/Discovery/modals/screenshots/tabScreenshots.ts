import { platform } from '@platform/index'
import { SCREENSHOT_FOLDER } from '@shared/constants/screenshotFolder'

const nameOf = (tabId: string, time: number) => `${tabId}-${time}.jpg`
const tabOf = (name: string) => name.slice(0, name.lastIndexOf('-'))

async function removeWhere(isOld: (file: { name: string; path: string }) => boolean): Promise<void> {
  const files = await platform.files.list(SCREENSHOT_FOLDER)
  await Promise.all(files.filter(isOld).map(({ path }) => platform.files.remove(path)))
}

/** Keeps a tab's new picture, and none of its old ones. Answers where it lies. */
export async function saveScreenshot(tabId: string, content: Uint8Array<ArrayBuffer>): Promise<string> {
  const name = nameOf(tabId, Date.now())
  const path = `${SCREENSHOT_FOLDER}/${name}`
  await platform.files.write({ path, content })
  await removeWhere((file) => tabOf(file.name) === tabId && file.name !== name)
  return path
}

/** Closed tabs leave no pictures of what was on them. */
export const removeScreenshotsBut = (tabIds: readonly string[]): Promise<void> =>
  removeWhere((file) => !tabIds.includes(tabOf(file.name)))
