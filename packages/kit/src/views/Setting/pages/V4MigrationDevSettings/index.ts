export { default } from './PageV4MigrationDevSettings'
