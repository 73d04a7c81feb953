import { LineChart } from 'echarts/charts';
import { GridComponent, MarkAreaComponent, TooltipComponent } from 'echarts/components';
import { use } from 'echarts/core';
import { CanvasRenderer } from 'echarts/renderers';

// Only what is listed here is downloaded. A new kind of chart adds its pieces.
use([CanvasRenderer, GridComponent, LineChart, MarkAreaComponent, TooltipComponent]);

export { init } from 'echarts/core';
