/*
 * Maps short names to developer pages and galleries. The imports are static, so loading this
 * module brings in all of them.
 */
import { forDevelopers } from '@kit/components/DeveloperOnly/forDevelopers'
import { getStory } from '@kit/gallery/stories'
import DevAppUpdate from './DevAppUpdate/DevAppUpdateModalSettingModal'
import FirmwareUpdateDevSettings from './FirmwareUpdateDevSettings'
import V4MigrationDevSettings from './V4MigrationDevSettings'

const pages = {
  firmwareUpdate: FirmwareUpdateDevSettings,
  v4Migration: V4MigrationDevSettings,
  appUpdate: DevAppUpdate,
  perpGallery: getStory('PerpGallery'),
  cryptoGallery: getStory('CryptoGallery'),
  cloudBackupGallery: getStory('CloudBackupGallery'),
}

export type DeveloperPage = keyof typeof pages

/**
 * Shaped like a module with a default export, so that a loader can return it in place of an
 * `import()`.
 */
export const getDeveloperPage = (name: DeveloperPage) => ({ default: forDevelopers(pages[name]) })
