/**
 * Names the two directions of sorting; an unsorted column has `undefined` instead.
 */
export enum ETableSortType {
  ASC = 'asc',
  DESC = 'desc',
}
