/*
 * Answers capture with a JPEG of one area of the tab, as a data URL.
 */
import type { Concern, Tab } from './Concern'

export const takePictures = ({ listSessions }: Tab): Concern => ({
  commands: {
    capture: async (area) => {
      // Sessions of frames come later; the area is measured on this page.
      const [wallet] = listSessions()
      const { data } = await wallet.send('Page.captureScreenshot', {
        format: 'jpeg',
        quality: 80,
        clip: { ...area, scale: 1 },
        optimizeForSpeed: true,
      })
      return `data:image/jpeg;base64,${data}`
    },
  },
})
