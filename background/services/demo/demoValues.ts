/*
 * Supplies sample values; index 3 gives a page ending in `/3`.
 */
import { WEB_APP_URL } from '@shared/constants/buildSettings'

export const demoEvmAddress = '0x1959f5f4979c5cd87d5cb75c678c770515cb5e0e'

export const buildDemoUrl = (index: number): string => `${WEB_APP_URL}/${index}`
