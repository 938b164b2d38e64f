import { platform } from '@platform/index'
import { SCREENSHOT_FOLDER } from '@shared/constants/screenshotFolder'
import { expect, it } from 'vitest'
import { removeScreenshotsBut, saveScreenshot } from './tabScreenshots'

it('keeps the last picture of each open tab, and none of others', async () => {
  const paths = async () => (await platform.files.list(SCREENSHOT_FOLDER)).map(({ path }) => path)
  const old = await saveScreenshot('a-1', new Uint8Array([1]))
  const closed = await saveScreenshot('a', new Uint8Array([2]))
  await new Promise((resolve) => setTimeout(resolve, 2))
  const last = await saveScreenshot('a-1', new Uint8Array([3]))
  expect(last).not.toBe(old)
  expect((await paths()).toSorted()).toEqual([closed, last].toSorted())

  await removeScreenshotsBut(['a-1'])
  expect(await paths()).toEqual([last])
  expect(await platform.files.readBytes(last)).toEqual(new Uint8Array([3]))
})
