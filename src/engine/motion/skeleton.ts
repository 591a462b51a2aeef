export type SkeletonData = {};
