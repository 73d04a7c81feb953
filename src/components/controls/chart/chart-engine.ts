import { BarChart, LineChart } from 'echarts/charts';
import {
  DataZoomInsideComponent,
  GridComponent,
  MarkLineComponent,
  MarkAreaComponent,
  TooltipComponent,
} from 'echarts/components';
import { use } from 'echarts/core';
import { CanvasRenderer } from 'echarts/renderers';

// Only what is listed here is downloaded. A new kind of chart adds its pieces.
use([
  BarChart,
  CanvasRenderer,
  DataZoomInsideComponent,
  GridComponent,
  MarkLineComponent,
  LineChart,
  MarkAreaComponent,
  TooltipComponent,
]);

export { init } from 'echarts/core';
