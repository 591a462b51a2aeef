import { table } from '../../src/core/tables';

export default table('MallSettings', {
  bundles: {
    Settings: {
      reconew: [20401, 20402, 20403, 20701, 20702],
      reconoobbundle: [20001, 20002, 20003],
      Salezone: {
        1: [20201, 20202, 20203],
        2: [20204, 20205, 20206],
        3: [20207, 20208],
        4: [20209, 20210],
        5: [20211, 20212],
        6: [20213, 20214],
      },
      materialbundle: [20601, 20602, 20603, 20604, 20605, 20606, 20607, 20608],
      passes: [20501],
      newSpring: [20902, 20903, 20904, 20905],
    },
  },
  herobundles: { Settings: { discount: [1, 0.75, 0.7] } },
});
